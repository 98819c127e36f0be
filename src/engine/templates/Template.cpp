/*
 * Turns XML text into trees of objects with components, and checks the result. Template::Load goes
 * through the resource loader to Parse, where a TemplateReader creates objects and sets plain
 * fields while it walks the XML. Fields that point to other objects are bound only when the whole
 * tree stands, as their targets may come later in the file. Styles and element readers sit in
 * shared tables that have to be filled before a template that needs them is read. Faults are
 * collected as text in the template, and reading goes on after most of them.
 */
#include "engine/templates/Template.h"

#include "engine/clips/ClipPlayer.h"
#include "engine/log/Log.h"
#include "engine/objects/Life.h"
#include "engine/templates/Resources.h"
#include "engine/text/Words.h"

#include <pugixml.hpp>

namespace engine {

// ---- elements ------------------------------------------------------------------------------------------------------

static pugi::xml_node Node(void* node) { return pugi::xml_node(static_cast<pugi::xml_node_struct*>(node)); }
// An Element carries just pugixml's bare node pointer, so it must not be used after its document
// is gone.
static Element        AsElement(pugi::xml_node node) { return Element(node.internal_object()); }

std::string_view Element::Name() const { return Node(node).name(); }
std::string_view Element::Text() const { return Node(node).text().get(); }
bool             Element::Has(const char* attribute) const { return !Node(node).attribute(attribute).empty(); }
std::string_view Element::Get(const char* attribute, std::string_view otherwise) const {
    const auto found = Node(node).attribute(attribute);
    // An attribute that is present but empty gives the empty text, not the fallback.
    return found ? std::string_view(found.value()) : otherwise;
}
void Element::EachAttribute(const std::function<void(std::string_view, std::string_view)>& visit) const {
    for (const auto& attribute : Node(node).attributes()) visit(attribute.name(), attribute.value());
}
void Element::EachChild(const std::function<void(Element)>& visit) const {
    for (const auto& child : Node(node).children())
        if (child.type() == pugi::node_element) visit(AsElement(child));
}
size_t Element::Offset() const { return static_cast<size_t>(std::max<ptrdiff_t>(Node(node).offset_debug(), 0)); }

static int LineAt(std::string_view text, size_t offset) {
    return 1 +
           static_cast<int>(std::count(text.begin(), text.begin() + static_cast<ptrdiff_t>(std::min(offset, text.size())), '\n'));
}

// Made on first use, so that other modules can register while static objects are still being set
// up, in whatever order. The transparent std::less<> lets a string_view be looked up without
// building a string.
static std::map<std::string, ElementReader, std::less<>>& TemplateReaders() {
    static std::map<std::string, ElementReader, std::less<>> readers;
    return readers;
}
// A second reader for the same name replaces the first.
void OnTemplateElement(std::string name, ElementReader reader) { TemplateReaders()[std::move(name)] = reader; }

// ---- the theme -----------------------------------------------------------------------------------------------------

static std::map<std::string, void (*)(Element), std::less<>>& ThemeReaders() {
    // Made on first use for the same reason as the template readers: the fonts register theirs
    // from a static initialiser.
    static std::map<std::string, void (*)(Element), std::less<>> readers;
    return readers;
}
void OnThemeElement(std::string name, void (*reader)(Element)) { ThemeReaders()[std::move(name)] = reader; }

/// Styles by "element/name"; the document lives as long as they do.
static std::map<std::string, pugi::xml_node, std::less<>>& Styles() {
    static std::map<std::string, pugi::xml_node, std::less<>> styles;
    return styles;
}

void LoadTheme(std::string_view path) {
    // The documents of earlier calls are kept too. A later theme replaces the styles it names
    // again, while the others still point into the older document.
    static std::vector<std::unique_ptr<pugi::xml_document>> documents;
    const auto                                              text = Resources::ReadText(path);
    if (!text) return LogError("theme ", path, " is missing: everything will look plain");
    auto&      document = *documents.emplace_back(std::make_unique<pugi::xml_document>());
    const auto result   = document.load_string(text->c_str());
    // A parse error does not end the loading: pugixml keeps the part of the tree it had built, and
    // the walk below takes what is in it.
    if (!result) LogError(path, ".xml:", LineAt(*text, static_cast<size_t>(result.offset)), ": ", result.description());
    // A lambda cannot name itself, so it is handed itself as the first argument. Groups only order
    // the file: what stands in them is read as if it stood outside.
    const auto read = [&](auto& again, pugi::xml_node parent) -> void {
        for (const pugi::xml_node node : parent.children()) {
            const std::string_view name = node.name();
            Color                  color;
            if (node.type() != pugi::node_element) continue;
            if (name == "group") {
                again(again, node);
            } else if (name == "color") {
                if (ReadValue(node.attribute("value").value(), color)) SetNamedColor(node.attribute("name").value(), color);
            } else if (name == "style") {
                // A style for="button" name="big" is kept as "button/big", one without for as
                // "/big". ApplyStyles looks for both forms, and a later style with the same key
                // wins.
                Styles()[std::string(node.attribute("for").value()) + "/" + node.attribute("name").value()] = node;
            } else if (const auto reader = ThemeReaders().find(name); reader != ThemeReaders().end()) {
                reader->second(AsElement(node));
            } else {
                LogWarning(path, ".xml:", LineAt(*text, static_cast<size_t>(node.offset_debug())), ": nobody reads <", name, ">");
            }
        }
    };
    read(read, document.document_element());
}

// ---- templates -----------------------------------------------------------------------------------------------------

/// Builds the original of one file.
class TemplateReader final : public TemplateScope {
public:
    // Puts the file on the shared stack of files being read, and the destructor takes it off
    // again. Readers nest, one for each used file, so the last entry is this reader's own. The
    // text is only viewed and has to outlive the reader.
    TemplateReader(Template& result, std::string file, std::string_view text)
        : result(result),
          file(std::move(file)),
          text(text) {
        // The member is meant: the parameter of the same name has been moved from.
        reading.push_back(this->file);
    }
    ~TemplateReader() { reading.pop_back(); }

    void Read() {
        pugi::xml_document document;
        const auto         parsed = document.load_buffer(text.data(), text.size());
        // Nothing has been built at this point, so the template keeps the fault and has no
        // original.
        if (!parsed) return Fault(static_cast<size_t>(parsed.offset), parsed.description());
        const pugi::xml_node root = document.document_element();
        // A file whose root has a registered reader, such as a clip, is checked only and leaves
        // the template without an original.
        if (TemplateReaders().contains(std::string_view(root.name()))) return CheckPart(document, root);
        result.original = ReadObject(root, *Life::Templates());
        if (!result.original) return;
        // Names written in attributes come first, so that BindFields finds those fields bound and
        // does not search for them by field name.
        BindNamed();
        BindFields(*result.original.Get());
    }

    /// A file of its own for a clip or the like, which is no template: read only to find what is wrong.
    void CheckPart(const pugi::xml_document& document, pugi::xml_node root) {
        Object* holder = Object::Create("part", Life::Templates());
        // The document is passed as the parent, so that the root itself is met as a child and
        // reaches its reader.
        ReadChildren(document, root, *holder);
        holder->Destroy();
    }

    // Starts at the object being read and climbs, so the nearest object with such a component
    // wins. It relies on current being up to date. A file brought in by <use> is parsed as a tree
    // of its own, so its operations are not looked for in the file that uses it.
    Component* OwnerOf(std::string_view operation) override {
        for (Object* object = current; object; object = object->Parent())
            for (Component* component : object->Components())
                if (component->Class().FindOperation(operation)) return component;
        return nullptr;
    }
    std::shared_ptr<void> Resource(const void* typeKey, std::string_view path) override { return Resources::Load(typeKey, path); }

private:
    struct NamedTarget {  // an attribute that names another object, looked up when all are there
        Component*   component;
        const Field* field;
        std::string  target;
        size_t       offset;
        const Field* list = nullptr;  // of whose rows one has the field
        int          row  = 0;

        // The address is worked out only when binding. A row is remembered by list and number,
        // because rows added after it may move it in memory.
        void* Place() const { return field->In(list ? list->type->row(list->In(component), row) : component); }
    };

    // Notes one line in the form file:line: message. It does not stop the reading; the caller
    // decides what to leave out.
    template <class... Parts>
    void Fault(size_t offset, const Parts&... parts) {
        std::ostringstream line;
        line << file << ":" << LineAt(text, offset) << ": ";
        (line << ... << parts);
        result.faults.push_back(line.str());
    }
    static size_t OffsetOf(pugi::xml_node node) { return static_cast<size_t>(std::max<ptrdiff_t>(node.offset_debug(), 0)); }

    /// `<scrollView>` is the class ScrollView, `<object>` none.
    static const ClassInfo* ClassOfElement(std::string_view name) {
        std::string upper(name);
        // toupper is undefined for negative values, which a plain char may have, hence the cast to
        // unsigned char.
        if (!upper.empty()) upper[0] = static_cast<char>(std::toupper(static_cast<unsigned char>(upper[0])));
        return ClassInfo::Find(upper);
    }

    Object* ReadObject(pugi::xml_node node, Object& parent) {
        const std::string_view name = node.name();
        if (name == "use") return ReadUse(node, parent);
        const ClassInfo* info = ClassOfElement(name);
        if (!info && name != "object") {
            // Nothing below an unknown element is read, so a misspelt name does not draw further
            // faults from its children.
            Fault(OffsetOf(node), "<", name, "> is neither a component nor a known element");
            return nullptr;
        }
        Object* object  = Object::Create(node.attribute("name").value(), &parent);
        offsets[object] = OffsetOf(node);
        // Has to be there before ReadInto, whose attributes look for their fields in the
        // components the object has.
        if (info) object->Add(*info);
        ReadInto(node, *object);
        return object;
    }

    /// Another template in this place; its children are addressed as `child.field`.
    Object* ReadUse(pugi::xml_node node, Object& parent) {
        const std::string path = node.attribute("template").value();
        // The stack holds names with the extension, so it is added for the comparison. If a.xml
        // uses b and b uses a, the stack is a.xml, b.xml when a is met again. Without the check a
        // file would be asked for while it is still being read.
        if (std::find(reading.begin(), reading.end(), path + ".xml") != reading.end()) {
            Fault(OffsetOf(node), path, " uses itself");
            return nullptr;
        }
        const auto used = Template::Load(path);
        if (!used || !used->Original()) {
            Fault(OffsetOf(node), "there is no template ", path);
            return nullptr;
        }
        // The copy is made first and the attributes of the <use> are applied to it, so they
        // overrule what the used template says and can reach its children.
        Object* object  = used->Original()->Copy(&parent);
        offsets[object] = OffsetOf(node);
        ReadInto(node, *object);
        return object;
    }

    // The order matters. Components come first, as attributes set their fields; styles come before
    // the element's own attributes, which overrule them. Children come last, so a dotted attribute
    // reaches objects that came with a used template or a style, but not those written inside this
    // element.
    void ReadInto(pugi::xml_node node, Object& object) {
        std::string_view names = node.attribute("class").value();
        for (std::string_view name = TakeWord(names); !name.empty(); name = TakeWord(names)) {
            // A class that is known but has no create cannot be made from a template and is
            // refused like an unknown one.
            if (const ClassInfo* info = ClassInfo::Find(name); info && info->create)
                object.Add(*info);
            else
                Fault(OffsetOf(node), "there is no component class ", name);
        }
        if (const std::string_view style = node.attribute("style").value(); !style.empty()) ApplyStyles(node, style, object);
        ApplyAttributes(node, node, object);
        ReadChildren(node, node, object);
    }

    /// "title big": each adds to and overrules the one before. A style may itself have a style.
    void ApplyStyles(pugi::xml_node user, std::string_view names, Object& object) {
        for (std::string name(TakeWord(names)); !name.empty(); name = TakeWord(names)) {
            // For <button style="big"> this tries "button/big" and then "/big", the style for any
            // element. The more specific one wins.
            auto found = Styles().find(std::string(user.name()) + "/" + name);
            if (found == Styles().end()) found = Styles().find("/" + name);
            if (found == Styles().end()) {
                Fault(OffsetOf(user), "the theme has no style ", name, " for <", user.name(), ">");
            } else {
                const pugi::xml_node style = found->second;
                // The base goes first, so that the style's own attributes overrule it. It is
                // looked up under the name of the element that uses the style, not under the
                // style's own for.
                if (const std::string_view base = style.attribute("style").value(); !base.empty())
                    ApplyStyles(user, base, object);
                // Faults are reported at the user: the offset of the style counts in the theme's
                // text, not in this file's, and would give a wrong line.
                ApplyAttributes(style, user, object);
                ReadChildren(style, user, object);
            }
        }
    }

    // A child is tried as three things in turn: an element with a registered reader, a row of a
    // list field, and an object. A registered name therefore hides a list field or a class of the
    // same name.
    void ReadChildren(pugi::xml_node node, pugi::xml_node reported, Object& object) {
        for (const pugi::xml_node child : node.children()) {
            if (child.type() != pugi::node_element) continue;
            // Set anew for each child, as reading a child object moves current down to it, and
            // OwnerOf would then begin at the wrong object for the next reader.
            current = &object;
            if (const auto reader = TemplateReaders().find(std::string_view(child.name())); reader != TemplateReaders().end()) {
                if (const std::string wrong = reader->second(AsElement(child), object, *this); !wrong.empty())
                    Fault(OffsetOf(reported), wrong);
            } else if (!ReadRow(child, object)) {
                ReadObject(child, object);
            }
        }
    }

    /// An element named after a list field of the object's components is one more row of that list.
    bool ReadRow(pugi::xml_node node, Object& object) {
        for (Component* component : object.Components()) {
            const Field* list = component->Class().FindField(node.name());
            // A field without append is no list. The search goes on to the other components, and
            // if none fits, ReadChildren takes the element for an object.
            if (!list || !list->type->append) continue;
            void* row    = list->type->append(list->In(component));
            // append gives the address of the new row but not its number. The number is found by
            // asking for rows 0, 1, 2 and so on until the address matches; a postponed binding
            // needs it to find the row again.
            int   number = 0;
            while (list->type->row(list->In(component), number) != row) ++number;
            for (const auto& attribute : node.attributes()) {
                const Field* found = nullptr;
                for (const Field& field : list->type->record())
                    if (field.name == attribute.name()) found = &field;
                // An attribute that names an object waits for BindNamed; one with a plain value is
                // read into the row at once.
                if (found && found->type->bind)
                    named.push_back({component, found, attribute.value(), OffsetOf(node), list, number});
                else if (!found || !found->type->read || !found->type->read(found->In(row), attribute.value(), *this))
                    Fault(OffsetOf(node), node.name(), " cannot take ", attribute.name(), "=\"", attribute.value(), "\"");
            }
            // The element counts as taken even if an attribute failed: the fault is noted, and it
            // must not be read as an object as well.
            return true;
        }
        return false;
    }

    // node is where the attributes stand, reported the element that is blamed for faults. They
    // differ just when a style is applied.
    void ApplyAttributes(pugi::xml_node node, pugi::xml_node reported, Object& object) {
        current = &object;
        for (const auto& attribute : node.attributes()) {
            std::string_view name   = attribute.name();
            Object*          target = &object;
            if (name == "name" && node != reported) continue;  // that of the style, not of who uses it
            // Splits at the last dot: "left.icon.color" asks FindBelow for "left.icon" and sets
            // color there. Without a dot the object itself is meant.
            if (const size_t dot = name.rfind('.'); dot != name.npos) {
                target = object.FindBelow(name.substr(0, dot));
                name.remove_prefix(dot + 1);
            }
            if (!target || !Apply(*target, name, attribute.value(), reported))
                Fault(OffsetOf(reported), "<", reported.name(), " name=\"", object.Name(), "\"> cannot take ", attribute.name(),
                      "=\"", attribute.value(), "\"");
        }
    }

    // Gives false if nothing takes the attribute or its value cannot be read; ApplyAttributes
    // makes the fault of it. The names handled first belong to the object itself and hide
    // component fields of the same name.
    bool Apply(Object& object, std::string_view name, const char* value, pugi::xml_node reported) {
        // These are used elsewhere, by ReadInto, ApplyStyles and LoadTheme. They are accepted here
        // so that they do not count as unknown.
        if (name == "class" || name == "style" || name == "for") return true;
        if (name == "template" && std::string_view(reported.name()) == "use") return true;
        if (name == "name") return object.SetName(value), true;
        if (name == "tag") return object.SetTag(value), true;
        if (name == "layer") return object.SetLayer(LayerNumber(value)), true;
        if (name == "active") {
            bool active = true;
            if (!ReadValue(value, active)) return false;
            return object.SetActive(active), true;
        }
        if (name == "pos" || name == "rot") {
            // pos is read on top of the present position and rot on top of a fresh vector, so
            // whatever ReadValue leaves alone keeps that value.
            Vec3 vector = name == "pos" ? object.LocalPosition() : Vec3();
            if (!ReadValue(value, vector)) return false;
            name == "pos" ? object.SetLocalPosition(vector) : object.SetLocalEuler(vector);
            return true;
        }
        if (name == "scale") {
            // A single number scales all axes alike: "2" becomes 2, 2, 2. Only if the text is not
            // one number is it read as a vector.
            float one = 1;
            Vec3  vector{1, 1, 1};
            if (ReadValue(value, one))
                vector = {one, one, one};
            else if (!ReadValue(value, vector))
                return false;
            return object.SetLocalScale(vector), true;
        }
        // The first component with a field of that name decides: if it cannot read the value, the
        // others are not asked.
        for (Component* component : object.Components()) {
            const Field* field = component->Class().FindField(name);
            if (!field) continue;
            if (field->type->bind) {
                // Counts as taken for now, since the target may not have been read yet. If it is
                // missing in the end, BindNamed reports it at this offset.
                named.push_back({component, field, value, OffsetOf(reported)});
                return true;
            }
            return field->type->read && field->type->read(field->In(component), value, *this);
        }
        return false;
    }

    // Runs when all objects and rows are in place. Names are searched below the root of the file,
    // not below the component, and one attribute may hold several: "left right" binds left, then
    // right.
    void BindNamed() {
        for (const NamedTarget& one : named) {
            std::string_view names = one.target;
            for (std::string_view name = TakeWord(names); !name.empty(); name = TakeWord(names)) {
                Object* target = result.original->FindBelow(name);
                if (!target || !one.field->type->bind(one.Place(), *target))
                    Fault(one.offset, one.component->Class().name, ".", one.field->name, ": there is no ", name, " of that kind");
            }
        }
    }

    // Goes through the whole tree and fills each bindable component field that is still unbound.
    // Fields inside list rows are not visited: they are bound only where an attribute names their
    // target.
    void BindFields(Object& object) {
        for (Component* component : object.Components())
            for (const Field& field : component->Class().fields)
                if (field.type->bind && !field.type->isBound(field.In(component))) BindField(*component, field);
        for (Object* child : object.Children()) BindFields(*child);
    }

    void BindField(Component& component, const Field& field) {
        void* place = field.In(&component);
        if (field.type->isList) {
            // A list called slot takes slot0, slot1 and so on up to the first gap: with slot0,
            // slot1 and slot3 it gets two entries. Finding none is no fault, whether or not the
            // field is optional.
            for (int i = 0;; ++i) {
                Object* target = Nearest(component, field, std::string(field.name) + std::to_string(i));
                if (!target || !field.type->bind(place, *target)) return;
            }
        }
        Object* target = Nearest(component, field, field.name);
        // An object with the right name but without what the field needs is a fault even for an
        // optional field; a missing one is a fault only if the field is not optional.
        if (target && !field.type->bind(place, *target)) {
            Fault(offsets[component.Owner()], component.Class().name, ".", field.name,
                  ": the object of that name is not of that kind");
        } else if (!target && !field.optional) {
            Fault(offsets[component.Owner()], component.Class().name, ".", field.name, " is not bound: nothing below ",
                  component.Owner()->Path(), " has that name");
        }
    }

    /// The object of that name on the nearest level below. Whoever has a field of the same name keeps what is below him.
    Object* Nearest(Component& component, const Field& field, std::string_view name) {
        // Goes by the bare name of the field, also when numbered names of a list are searched, so
        // a nested object with a list of the same name keeps all its entries.
        const auto claims = [&](const Object& object) {
            return std::any_of(object.Components().begin(), object.Components().end(), [&](const Component* other) {
                return other->Class().FindField(field.name) && other->Class().FindField(field.name)->type->bind;
            });
        };
        // Searches level by level from the owner's children, so a title directly below the owner
        // wins over one inside a panel. The owner is not tested itself, or its own field would end
        // the search at once.
        std::vector<Object*> level(component.Owner()->Children().begin(), component.Owner()->Children().end()), next;
        for (; !level.empty(); level = std::exchange(next, {})) {
            Object* found = nullptr;
            for (Object* object : level) {
                if (object->Name() == name) {
                    // Two of the same name on one level are reported, and the later one is taken.
                    // The same name on a deeper level is no fault.
                    if (found)
                        Fault(offsets[component.Owner()], component.Class().name, ".", name,
                              ": two objects on one level have that name");
                    found = object;
                }
                // The name is compared before this, so an object that claims the field can still
                // be the target itself; only what lies below it is left out.
                if (!claims(*object)) next.insert(next.end(), object->Children().begin(), object->Children().end());
            }
            if (found) return found;
        }
        return nullptr;
    }

    // Static because each used file has a reader of its own, and all of them have to see the same
    // chain.
    static inline std::vector<std::string> reading;  // this file, and those that use it

    Template&                result;
    std::string              file;
    std::string_view         text;
    Object*                  current = nullptr;
    std::vector<NamedTarget> named;

    std::map<const Object*, size_t> offsets;  // where each object stands in the file
};

std::shared_ptr<Template> Template::Parse(std::string_view xml, std::string name) {
    auto result = std::make_shared<Template>();
    // The reader is a temporary, so its file is off the stack again when this statement ends. The
    // template is returned even with faults, and Original() may then be none.
    TemplateReader(*result, std::move(name), xml).Read();
    for (const std::string& fault : result->faults) LogError(fault);
    return result;
}

std::shared_ptr<Template> Template::Load(std::string_view path) {
    // The loader is set by the first call and just once, before the resource is asked for.
    static const bool registered = [] {
        Resources::SetLoader<Template>([](const std::string& file) -> std::shared_ptr<void> {
            const auto found = Resources::FindFile(file, {".xml"});
            // The extension is written out, as ReadText would otherwise try .xts and .txt before
            // it.
            const auto xml   = found ? Resources::ReadText(file + ".xml") : std::nullopt;
            return xml ? Parse(*xml, file + ".xml") : nullptr;
        });
        return true;
    }();
    (void)registered;
    return Resources::Load<Template>(path);
}

/// Fields that name a clip are called so, as `inAnimationName`. The clips stand anywhere in the template.
static std::vector<std::string> CheckClipNames(const std::string& path, const Object& original) {
    std::vector<std::string> faults;
    // Players are gathered from the whole template: a name is a fault only if none of them has
    // such a clip.
    const auto               players = original.GetAllBelow<ClipPlayer>(Among::All);
    const auto               isClip  = [&](const std::string& name) {
        return std::any_of(players.begin(), players.end(), [&](ClipPlayer* player) { return player->Find(name); });
    };
    for (Component* component : original.GetAllBelow<Component>(Among::All))
        for (const Field& field : component->Class().fields) {
            // This check makes the cast to std::string below valid. An empty name means that no
            // clip is wanted and is passed over.
            if (field.type != TypeOfField<std::string>()) continue;
            if (field.name != "defaultClip" && !field.name.ends_with("AnimationName")) continue;
            if (const auto& clip = *static_cast<const std::string*>(field.In(component)); !clip.empty() && !isClip(clip))
                LogError(faults.emplace_back(path + ".xml: " + component->Owner()->Path() + " " + std::string(field.name) +
                                             ": there is no clip " + clip));
        }
    return faults;
}

static bool SetsAlpha(const Clip& clip, const std::string& on) {
    return std::any_of(clip.tracks.begin(), clip.tracks.end(),
                       [&](const Clip::Track& track) { return track.on == on && track.set == "alpha"; });
}

/// What a clip has faded out stays so: each other clip of the player has to say how much is seen of it, or it plays unseen.
static std::vector<std::string> CheckFading(const std::string& path, const Object& original) {
    std::vector<std::string> faults;
    for (ClipPlayer* player : original.GetAllBelow<ClipPlayer>(Among::All))
        for (int i = 0; i < player->Count(); ++i)
            for (const Clip::Track& track : player->At(i)->clip->tracks) {
                // Only a clip that stops with alpha at 0 leaves something unseen; a looping one
                // has no such end. If "out" fades icon to 0, each clip of the same player without
                // an alpha track on icon is reported. "out" itself passes, as it has one.
                if (track.set != "alpha" || track.keys.back().value[0] > 0 || player->At(i)->wrap == WrapMode::Loop) continue;
                for (int j = 0; j < player->Count(); ++j)
                    if (!SetsAlpha(*player->At(j)->clip, track.on))
                        LogError(faults.emplace_back(path + ".xml: " + player->Owner()->Path() + ": " + player->At(j)->name +
                                                     " leaves unseen what " + player->At(i)->name + " has faded out"));
            }
    return faults;
}

std::vector<std::string> CheckTemplates() {
    std::vector<std::string> faults;
    for (const std::string& path : Resources::List("", ".xml")) {
        // What lies in res/ itself describes the look of all.
        const auto loaded = path.find('/') == path.npos ? nullptr : Template::Load(path);
        if (!loaded) continue;
        faults.insert(faults.end(), loaded->Faults().begin(), loaded->Faults().end());
        // Files with a clip or the like, and those that could not be parsed, have faults to pass
        // on but no objects for the checks below.
        if (!loaded->Original()) continue;
        for (const auto check : {CheckClipNames, CheckFading}) {
            const auto found = check(path, *loaded->Original());
            faults.insert(faults.end(), found.begin(), found.end());
        }
    }
    return faults;
}

}  // namespace engine
