/*
 * Builds clips from XML, either from an element inside a template or from a file of its own, and
 * works out the value of a track at a given time. Both ways go through Clip::Read, which passes
 * each child to ReadTrack or ReadCall and returns a text if something is wrong, while the parts
 * that could be read stay in the clip. Track::At relies on what ReadTrack lets through: at least
 * one key, and times in order.
 */
#include "engine/clips/Clip.h"

#include "engine/clips/ClipPlayer.h"
#include "engine/log/Log.h"
#include "engine/templates/Resources.h"
#include "engine/templates/Template.h"
#include "engine/text/Words.h"

#include <pugixml.hpp>

namespace engine {

/// The number of values; 0 if it is none.
static int ReadKeyValue(std::string_view text, std::array<float, 4>& value) {
    bool  flag = false;
    Color color;
    int   count = 0;
    // Numbers come first: "0.5,1" fills two places and returns 2 once nothing is left. If a part
    // is no number, or more than four are given, the whole text is tried as a flag and then as a
    // colour. A colour of digits only would therefore pass for a number; a # in front prevents
    // that.
    for (std::string_view rest = text; !rest.empty() && count < 4; ++count)
        if (!ReadValue(TakeWord(rest, ','), value[static_cast<size_t>(count)]))
            break;
        else if (rest.empty())
            return count + 1;
    if (ReadValue(text, flag)) return value = {flag ? 1.f : 0.f}, 1;
    if (text.starts_with('#')) text.remove_prefix(1);
    if (ReadValue(text, color)) return value = {color.r, color.g, color.b, color.a}, 4;
    return 0;
}

static std::string ReadTrack(Element element, Clip& clip) {
    Clip::Track track;
    track.on  = element.Get("on");
    track.set = element.Get("set");
    if (track.set.empty()) return "a track needs set=";
    if (!element.Read("ease", track.ease)) return "there is no such ease";
    for (std::string_view keys = element.Get("keys"); !keys.empty();) {
        std::string_view word = TakeWord(keys);
        if (word.empty()) continue;
        Clip::Key  key;
        const bool timed  = ReadValue(TakeWord(word, ':'), key.time);
        const int  values = ReadKeyValue(word, key.value);
        // All keys of a track must have as many values as the first, because At blends them place
        // by place and the player gets one count for the whole track.
        if (!timed || values == 0 || (!track.keys.empty() && values != track.values))
            return "the keys of " + track.set + " cannot be read";
        // Equal times are allowed and make a jump: from that moment on the later key counts.
        if (!track.keys.empty() && key.time < track.keys.back().time) return "the keys of " + track.set + " are not in order";
        track.values = values;
        track.keys.push_back(key);
    }
    if (track.keys.empty()) return "the track of " + track.set + " has no keys";
    clip.length = std::max(clip.length, track.keys.back().time);
    clip.tracks.push_back(std::move(track));
    return {};
}

static std::string ReadCall(Element element, Clip& clip) {
    Clip::Call call;
    call.operation = element.Get("call");
    if (call.operation.empty() || !element.Read("at", call.at)) return "an event needs at= and call=";
    if (const std::string_view with = element.Get("with"); !with.empty()) {
        int  number = 0;
        bool flag   = false;
        // The first type that fits wins: "3" is sent as a number, "yes" as a flag, "gold" as text.
        if (ReadValue(with, number))
            call.argument = number;
        else if (ReadValue(with, flag))
            call.argument = flag;
        else
            call.argument = std::string(with);
    }
    clip.length = std::max(clip.length, call.at);
    clip.calls.push_back(std::move(call));
    return {};
}

std::string Clip::Read(Element element, Clip& clip) {
    std::string wrong;
    clip.name = element.Get("name");
    if (!element.Read("wrap", clip.wrap)) wrong = "there is no such wrap";
    element.EachChild([&](Element child) {
        std::string one = child.Name() == "track"   ? ReadTrack(child, clip)
                          : child.Name() == "event" ? ReadCall(child, clip)
                                                    : "a clip holds tracks and events";
        if (wrong.empty()) wrong = std::move(one);
    });
    // Read after the children, so that a given length replaces the one they added up to. With the
    // last key at 0.3 and length="0.5", the last pose is held for 0.2 seconds.
    if (!element.Read("length", clip.length)) wrong = "its length cannot be read";
    return wrong.empty() ? wrong : "clip " + clip.name + ": " + wrong;
}

static std::shared_ptr<void> LoadFile(const std::string& path) {
    const auto text = Resources::FindFile(path, {".xml"}) ? Resources::ReadText(path + ".xml") : std::nullopt;
    if (!text) return nullptr;
    pugi::xml_document document;
    const auto         parsed = document.load_buffer(text->data(), text->size());
    auto               clip   = std::make_shared<Clip>();
    const std::string  wrong =
        parsed ? Clip::Read(Element(document.document_element().internal_object()), *clip) : parsed.description();
    // Mistakes are only logged: the clip is still handed out with whatever could be read. None is
    // returned only when there is no text.
    if (!wrong.empty()) LogError(path, ".xml: ", wrong);
    return clip;
}

std::shared_ptr<Clip> Clip::Load(std::string_view path) { return Resources::Load<Clip>(path); }

static const bool known = [] {
    Resources::SetLoader<Clip>(LoadFile);
    OnTemplateElement("clip", [](Element element, Object& object, TemplateScope&) -> std::string {
        auto        clip = std::make_shared<Clip>();
        std::string wrong;
        if (const std::string_view file = element.Get("file"); !file.empty()) {
            clip = Clip::Load(file);
            if (!clip) return "there is no clip " + std::string(file);
        } else {
            wrong = Clip::Read(element, *clip);
        }
        // Added even if something was wrong, so the good tracks play. A name on the element goes
        // before the clip's own.
        object.Need<ClipPlayer>()->Add(std::string(element.Get("name", clip->name)), clip);
        return wrong;
    });
    return true;
}();

std::array<float, 4> Clip::Track::At(float time) const {
    // The first key that is later than the time. Before the first and after the last key their
    // values hold; in between, the two times differ, so the division in InverseLerp is never by 0.
    const auto next = std::upper_bound(keys.begin(), keys.end(), time, [](float t, const Key& key) { return t < key.time; });
    if (next == keys.begin()) return keys.front().value;
    if (next == keys.end()) return keys.back().value;
    const Key &from = next[-1], &to = *next;
    float      t = InverseLerp(from.time, to.time, time);
    // A quarter of the way between two keys, Smooth gives 0.156, Out 0.4375 and In 0.0625. Step
    // stays on the earlier key until the next is due.
    switch (ease) {
        case Ease::Smooth: t = t * t * (3 - 2 * t); break;
        case Ease::Out: t = 1 - (1 - t) * (1 - t); break;
        case Ease::In: t = t * t; break;
        case Ease::Step: t = 0; break;
        case Ease::Linear: break;
    }
    std::array<float, 4> value{};
    for (size_t i = 0; i < value.size(); ++i) value[i] = Lerp(from.value[i], to.value[i], t);
    return value;
}

}  // namespace engine
