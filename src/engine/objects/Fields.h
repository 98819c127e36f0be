// Components and records list their fields and operations once; templates, copies and messages reach them by name.
//
//     class PanelNotice : public UIPopupPanel {
//         Ref<Label>  labelTitle;
//         Ref<Button> btnOk, btnNo;
//         FIELDS(labelTitle, btnOk, OPTIONAL(btnNo))
//         OPERATIONS(PlayCount)
//     };
//     COMPONENT(PanelNotice, UIPopupPanel)      in the source file
#pragma once

#include "engine/math/Maths.h"
#include "engine/objects/Action.h"
#include "engine/text/NamedEnum.h"
#include "engine/text/Words.h"

#include <array>
#include <charconv>
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace engine {

class Component;
class Object;
struct ClassInfo;

/// What a message by name, a template's event or a clip's event passes on: nothing or one value.
using Argument = std::variant<std::monostate, bool, int, std::string, Ref<Object>>;

/// Stands for a type, also for one that is only declared.
template <class T>
inline constexpr char TypeKey = 0;

// ---- values from text ----------------------------------------------------------------------------------------------

bool ReadValue(std::string_view text, bool& value);  // yes/no, true/false, 1/0
bool ReadValue(std::string_view text, int& value);
bool ReadValue(std::string_view text, int64_t& value);
bool ReadValue(std::string_view text, uint32_t& value);
bool ReadValue(std::string_view text, float& value);
bool ReadValue(std::string_view text, std::string& value);
bool ReadValue(std::string_view text, Vec2& value);
bool ReadValue(std::string_view text, Vec3& value);
bool ReadValue(std::string_view text, Rect& value);
bool ReadValue(std::string_view text, Color& value);  // RRGGBB, RRGGBBAA or a colour of the theme

/// Lets the theme name colours: `sky`, `ink`.
void SetNamedColor(std::string name, Color color);

template <class E>
requires std::is_enum_v<E>
bool ReadValue(std::string_view text, E& value) {
    int number = 0;
    if constexpr (requires { EnumNames(E{}); }) {
        if (!ReadEnum(text, EnumNames(E{}), number)) return false;
    } else if (!ReadValue(text, number)) {
        return false;
    }
    value = static_cast<E>(number);
    return true;
}

// ---- fields --------------------------------------------------------------------------------------------------------

/// Finds what an attribute names while a template is read.
class TemplateScope {
public:
    virtual ~TemplateScope() = default;
    /// The nearest component at or above the object at work that has the operation.
    virtual Component* OwnerOf(std::string_view operation) = 0;
    /// A resource by path (texture, clip, sound, font, template); none if there is none.
    virtual std::shared_ptr<void> Resource(const void* typeKey, std::string_view path) = 0;
};

struct Field;

/// What can be done with a field of one type.
struct FieldType {
    bool (*read)(void* field, std::string_view text, TemplateScope& scope) = nullptr;
    void (*copy)(void* to, const void* from)                               = nullptr;
    /// References: takes the object, or its component of the right type. Lists of references take one more each time.
    bool (*bind)(void* field, Object& target) = nullptr;
    bool (*isBound)(const void* field)        = nullptr;
    bool isList                               = false;
    /// Lists of records: one more row, and the fields of a row.
    void* (*append)(void* field)          = nullptr;
    void* (*row)(void* field, int index)  = nullptr;
    const std::vector<Field>& (*record)() = nullptr;
};

struct Field {
    std::string_view name;
    size_t           offset   = 0;
    bool             optional = false;
    const FieldType* type     = nullptr;

    void*       In(void* owner) const { return static_cast<char*>(owner) + offset; }
    const void* In(const void* owner) const { return static_cast<const char*>(owner) + offset; }
};

/// The component of the object that is of the type behind the key, or the object itself; none if there is none.
Linked* FindForField(Object& object, const void* typeKey);
/// While a tree is copied: the copy of a thing inside the tree, else the thing itself.
Linked* CopyOf(Linked* original);

template <class T>
const FieldType* TypeOfField();

template <class T>
struct OptionalField {
    T& field;
};
template <class T>
OptionalField<T> OPTIONAL(T& field) {
    return {field};
}

/// Collects the fields of one class.
class FieldList {
public:
    explicit FieldList(std::vector<Field>& fields) : fields(fields) {}

    template <class... Types>
    void Add(const void* owner, std::string_view names, Types&&... list) {
        (AddOne(owner, names, list), ...);
    }

private:
    template <class T>
    void AddOne(const void* owner, std::string_view& names, OptionalField<T>& field) {
        Put(owner, names, std::addressof(field.field), TypeOfField<T>(), true);
    }
    template <class T>
    void AddOne(const void* owner, std::string_view& names, T& field) {
        Put(owner, names, std::addressof(field), TypeOfField<std::remove_const_t<T>>(), false);
    }
    void Put(const void* owner, std::string_view& names, const void* field, const FieldType* type, bool optional);

    std::vector<Field>& fields;
};

struct Operation {
    std::string_view name;
    void (*call)(Component* owner, const Argument& argument);
};

namespace detail {
/// The argument as the type that the operation takes; numbers and bools convert, anything else gives the default.
template <class T>
T ArgumentAs(const Argument& argument) {
    if constexpr (std::is_same_v<T, Argument>) {
        return argument;
    } else if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>) {
        if (const bool* flag = std::get_if<bool>(&argument)) return static_cast<T>(*flag);
        if (const int* number = std::get_if<int>(&argument)) return static_cast<T>(*number);
        return T{};
    } else if constexpr (std::is_same_v<T, Object*>) {
        const Ref<Object>* object = std::get_if<Ref<Object>>(&argument);
        return object ? object->Get() : nullptr;
    } else {
        const T* value = std::get_if<T>(&argument);
        return value ? *value : T{};
    }
}
}  // namespace detail

/// Collects the operations of one class.
class OperationList {
public:
    explicit OperationList(std::vector<Operation>& operations) : operations(operations) {}

    template <auto Method>
    void Add(std::string_view name) {
        operations.push_back({name, [](Component* owner, const Argument& argument) {
                                  using Traits = MethodTraits<Method>;
                                  auto* self   = static_cast<typename Traits::Class*>(owner);
                                  if constexpr (Traits::Count == 0) {
                                      (self->*Method)();
                                  } else {
                                      static_assert(Traits::Count == 1, "an operation takes no or one argument");
                                      using Param = std::remove_cvref_t<std::tuple_element_t<0, typename Traits::Arguments>>;
                                      (self->*Method)(detail::ArgumentAs<Param>(argument));
                                  }
                              }});
    }

private:
    std::vector<Operation>& operations;
};

#define FIELDS(...)                                           \
    friend struct ::engine::FieldAccess;                      \
    template <class List>                                     \
    void DescribeFields(List& collectedFields) {              \
        collectedFields.Add(this, #__VA_ARGS__, __VA_ARGS__); \
    }

#define OPERATIONS(...)                                        \
    friend struct ::engine::FieldAccess;                       \
    template <class List>                                      \
    void DescribeOperations(List& collectedOperations) {       \
        using Self = std::remove_reference_t<decltype(*this)>; \
        ENGINE_EACH(ENGINE_OPERATION, __VA_ARGS__)             \
    }

#define ENGINE_OPERATION(name) collectedOperations.template Add<&Self::name>(#name);
#define ENGINE_AGAIN ()
#define ENGINE_EXPAND(...) ENGINE_EXPAND2(ENGINE_EXPAND2(ENGINE_EXPAND2(__VA_ARGS__)))
#define ENGINE_EXPAND2(...) ENGINE_EXPAND1(ENGINE_EXPAND1(ENGINE_EXPAND1(ENGINE_EXPAND1(__VA_ARGS__))))
#define ENGINE_EXPAND1(...) ENGINE_EXPAND0(ENGINE_EXPAND0(ENGINE_EXPAND0(ENGINE_EXPAND0(__VA_ARGS__))))
#define ENGINE_EXPAND0(...) __VA_ARGS__
#define ENGINE_EACH(macro, ...) __VA_OPT__(ENGINE_EXPAND(ENGINE_EACH_ONE(macro, __VA_ARGS__)))
#define ENGINE_EACH_ONE(macro, first, ...) macro(first) __VA_OPT__(ENGINE_EACH_NEXT ENGINE_AGAIN(macro, __VA_ARGS__))
#define ENGINE_EACH_NEXT() ENGINE_EACH_ONE

/// Reads the lists that FIELDS and OPERATIONS leave in a class, private ones too.
struct FieldAccess {
    template <class T>
    static void Fields(T& owner, std::vector<Field>& fields) {
        if constexpr (requires { &T::template DescribeFields<FieldList>; })  // inherited lists belong to the base class
            if constexpr (std::is_same_v<decltype(&T::template DescribeFields<FieldList>), void (T::*)(FieldList&)>) {
                FieldList list(fields);
                owner.DescribeFields(list);
            }
    }
    template <class T>
    static void Operations(T& owner, std::vector<Operation>& operations) {
        if constexpr (requires { &T::template DescribeOperations<OperationList>; })
            if constexpr (std::is_same_v<decltype(&T::template DescribeOperations<OperationList>), void (T::*)(OperationList&)>) {
                OperationList list(operations);
                owner.DescribeOperations(list);
            }
    }
    template <class T>
    static constexpr bool HasFields = requires {
        &T::template DescribeFields<FieldList>;
    };
};

namespace detail {

Component*                              AsComponent(void* linked);
Linked*                                 AsLinked(Component* component);
std::pair<Component*, const Operation*> FindOperation(std::string_view name, TemplateScope& scope);

template <class T>
struct FieldTypeFor {  // a plain value, or a record with fields of its own
    static constexpr FieldType Make() {
        FieldType type;
        type.copy = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
        if constexpr (requires(T & value) { ReadValue(std::string_view(), value); })
            type.read = [](void* field, std::string_view text, TemplateScope&) {
                return ReadValue(text, *static_cast<T*>(field));
            };
        return type;
    }
};

template <class T>
struct FieldTypeFor<Ref<T>> {
    static void Copy(void* to, const void* from) {
        static_cast<RefBase*>(to)->PointTo(CopyOf(static_cast<const RefBase*>(from)->Target()));
    }
    static bool Bind(void* field, Object& target) {
        Linked* found = FindForField(target, &TypeKey<T>);
        if (found) static_cast<RefBase*>(field)->PointTo(found);
        return found != nullptr;
    }
    static constexpr FieldType Make() {
        return {.copy = Copy, .bind = Bind, .isBound = [](const void* field) {
                    return static_cast<const RefBase*>(field)->WasSet();
                }};
    }
};

template <class T>
struct FieldTypeFor<std::shared_ptr<T>> {  // resources are shared, copies use the same one
    static constexpr FieldType Make() {
        return {.read =
                    [](void* field, std::string_view path, TemplateScope& scope) {
                        auto& resource = *static_cast<std::shared_ptr<T>*>(field);
                        resource       = std::static_pointer_cast<T>(scope.Resource(&TypeKey<std::remove_const_t<T>>, path));
                        return resource != nullptr;
                    },
                .copy =
                    [](void* to, const void* from) {
                        *static_cast<std::shared_ptr<T>*>(to) = *static_cast<const std::shared_ptr<T>*>(from);
                    }};
    }
};

template <class... Args>
struct FieldTypeFor<Event<Args...>> {  // press="OnClose": the nearest component above that has the operation
    static void Call(void* owner, const void* operation, Args... args) {
        Argument argument;  // of several the last one that an operation can take: of (object, down) it is `down`
        [[maybe_unused]] const auto take = [&](const auto& one) {
            using One = std::remove_cvref_t<decltype(one)>;
            if constexpr (std::is_same_v<One, Object*>)
                argument = Ref<Object>(one);
            else if constexpr (std::is_constructible_v<Argument, One>)
                argument = one;
        };
        (take(args), ...);
        static_cast<const Operation*>(operation)->call(AsComponent(owner), argument);
    }
    static constexpr FieldType Make() {
        return {.read =
                    [](void* field, std::string_view text, TemplateScope& scope) {
                        const auto [owner, operation] = FindOperation(text, scope);
                        if (operation) *static_cast<Event<Args...>*>(field) += Action<Args...>(AsLinked(owner), Call, operation);
                        return operation != nullptr;
                    },
                .copy =
                    [](void* to, const void* from) {
                        auto& event = *static_cast<Event<Args...>*>(to);
                        event       = *static_cast<const Event<Args...>*>(from);
                        for (auto& handler : event.handlers) handler.linked = Ref<Linked>(CopyOf(handler.linked));
                    }};
    }
};

template <class List>
struct ListField {
    using Item = typename List::value_type;
    static constexpr FieldType Make() {
        FieldType type;
        type.isList = true;
        type.copy   = [](void* to, const void* from) {
            auto&       target = *static_cast<List*>(to);
            const auto& source = *static_cast<const List*>(from);
            if constexpr (requires { target.resize(1); }) target.resize(source.size());
            for (size_t i = 0; i < source.size(); ++i) CopyItem(target[i], source[i]);
        };
        if constexpr (std::is_base_of_v<RefBase, Item>) {
            type.bind = [](void* field, Object& target) {
                Item item;
                if (!FieldTypeFor<Item>::Bind(&item, target)) return false;
                return Take(*static_cast<List*>(field), item);
            };
            type.isBound = [](const void* field) {
                const auto& list = *static_cast<const List*>(field);
                return !list.empty() && list[0].WasSet();
            };
        } else if constexpr (FieldAccess::HasFields<Item>) {
            type.append = [](void* field) -> void* { return &static_cast<List*>(field)->emplace_back(); };
            type.row = [](void* field, int index) -> void* { return &(*static_cast<List*>(field))[static_cast<size_t>(index)]; };
            type.record = RecordFields;
        } else if constexpr (TypeReads) {  // "1 2 3" or "a, b, c"
            type.read = [](void* field, std::string_view text, TemplateScope& scope) {
                auto&      list = *static_cast<List*>(field);
                const char mark = text.find(',') != text.npos ? ',' : ' ';
                while (!text.empty()) {
                    const size_t           end  = std::min(text.find(mark), text.size());
                    const std::string_view part = Trimmed(text.substr(0, end));
                    text.remove_prefix(std::min(end + 1, text.size()));
                    Item item{};
                    if (part.empty() && mark == ' ') continue;
                    if (!TypeOfField<Item>()->read(&item, part, scope) || !Take(list, item)) return false;
                }
                return true;
            };
        }
        return type;
    }

private:
    static constexpr bool TypeReads = requires(Item & item) { ReadValue(std::string_view(), item); }
    || requires { typename Item::element_type; };

    static const std::vector<Field>& RecordFields() {
        static const std::vector<Field> fields = [] {
            std::vector<Field> list;
            Item               sample{};
            FieldAccess::Fields(sample, list);
            return list;
        }();
        return fields;
    }
    static void CopyItem(Item& to, const Item& from) {
        if constexpr (FieldAccess::HasFields<Item> && !std::is_base_of_v<RefBase, Item>) {
            for (const Field& field : RecordFields()) field.type->copy(field.In(&to), field.In(&from));
        } else {
            TypeOfField<Item>()->copy(&to, &from);
        }
    }
    static bool Take(List& list, const Item& item) {
        if constexpr (requires { list.push_back(item); }) {
            list.push_back(item);
            return true;
        } else if constexpr (std::is_base_of_v<RefBase, Item>) {
            for (Item& place : list)
                if (!place.WasSet()) return place = item, true;
            return false;
        } else {
            return false;
        }
    }
};
template <class T>
struct FieldTypeFor<std::vector<T>> : ListField<std::vector<T>> {};
template <class T, size_t N>
struct FieldTypeFor<std::array<T, N>> : ListField<std::array<T, N>> {};

}  // namespace detail

template <class T>
const FieldType* TypeOfField() {
    static constexpr FieldType type = detail::FieldTypeFor<T>::Make();
    return &type;
}

// ---- classes -------------------------------------------------------------------------------------------------------

/// What the engine knows of a component class.
struct ClassInfo {
    std::string_view name;  // empty for classes that no template names
    const ClassInfo* base                                = nullptr;
    const void*      key                                 = nullptr;
    Component* (*create)()                               = nullptr;  // none for abstract classes
    void (*describe)(Component& sample, ClassInfo& info) = nullptr;
    int          order                                   = 0;  // place inside a step pass
    mutable bool steps[3]  = {true, true, true};               // cleared when the class turns out not to have the step
    bool         described = false;

    std::vector<Field>     fields;      // of this class, then of its bases
    std::vector<Operation> operations;  // likewise

    bool             Is(const void* typeKey) const;
    const Field*     FindField(std::string_view name) const;
    const Operation* FindOperation(std::string_view name) const;

    static const ClassInfo* Find(std::string_view name);
    static void             Register(ClassInfo& info);
    /// Makes the component and, for the first one of its class, lists the fields.
    static Component* Create(const ClassInfo& info);
};

template <class T>
ClassInfo& ClassOf() {
    static ClassInfo info = [] {
        ClassInfo made;
        made.key = &TypeKey<T>;
        if constexpr (!std::is_abstract_v<T>) made.create = []() -> Component* { return new T; };
        made.describe = [](Component& sample, ClassInfo& info) {
            FieldAccess::Fields(static_cast<T&>(sample), info.fields);
            FieldAccess::Operations(static_cast<T&>(sample), info.operations);
        };
        if constexpr (requires { T::StepOrder; }) made.order = T::StepOrder;
        return made;
    }();
    return info;
}

template <class T, class Base>
struct Registration {
    explicit Registration(std::string_view name) {
        static_assert(std::is_base_of_v<Base, T>);
        ClassInfo& info = ClassOf<T>();
        info.name       = name;
        info.base       = &ClassOf<Base>();
        ClassInfo::Register(info);
    }
};

/// Makes a class known by name. The second argument is the class it derives from, which has its own line if it has fields.
#define COMPONENT(Class, Base) static const ::engine::Registration<Class, Base> registered##Class{#Class};

}  // namespace engine
