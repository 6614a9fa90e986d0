#pragma once

#include <algorithm>
#include <array>
#include <cstddef>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/bytes.h"
#include "engine/math.h"

// A record is a plain struct that lists its fields once. The list reads and writes its JSON and its wire
// form, and lets a tool show and change it by name:
//
//     enum class Difficulty { Normal, Hard };
//     constexpr auto EnumNames(Difficulty) {
//         return engine::Names<Difficulty>({{"Normal", Difficulty::Normal}, {"Hard", Difficulty::Hard}});
//     }
//     struct Stage {
//         std::string name;
//         Difficulty difficulty = Difficulty::Normal;
//         std::vector<Goal> goals;
//         FIELDS(name, difficulty, goals)
//     };
//
// Names that somebody else knows too, a save, a server or a report, are written out, so that a member can get
// a better one:
//
//     static void Fields(engine::Fields<Stage>& f) {
//         f("name", &Stage::name, 1);         // the number only where the wire needs one
//         f("difficulty", &Stage::difficulty);
//         f.Wire("goals", &Stage::goals, 3);  // a field of the wire alone
//     }
//
// A field may be a bool, a number, text, Bytes, an enumeration, a record, a vector, colour or rectangle of
// math.h; a std::vector of these, a std::map of them by text; and a std::optional, unique_ptr or shared_ptr
// where it may be absent.
#define FIELDS(...)                                                                                          \
    void Fields(auto& f) const { f.List(*this, #__VA_ARGS__, __VA_ARGS__); }

namespace engine {

struct Record;

struct EnumName {
    std::string_view name;
    int64_t value;
};

// What the readers and writers need to know of a type, so that they need no templates themselves.
struct Type {
    enum Kind : uint8_t {
        Bool,
        Int32,
        UInt32,
        Int64,
        UInt64,
        Float,
        Double,
        Text,
        Bytes,
        Enum,
        Record,
        List,
        Map,
        Maybe
    };
    Kind kind;
    uint32_t size; // in memory

    const engine::Record& (*record)() = nullptr;
    const Type* element = nullptr; // of a list, a map or a value that may be absent

    const EnumName* names = nullptr;
    size_t nameCount = 0; // 0: any value is allowed

    // A list of bools has none of these: it is a std::vector<bool>.
    size_t (*count)(const void* list) = nullptr;
    void (*resize)(void* list, size_t) = nullptr;
    void* (*at)(void* list, size_t) = nullptr;

    void* (*find)(void* map, const std::string& key) = nullptr; // makes a missing one
    void (*clear)(void* mapOrMaybe) = nullptr;
    using Visit = std::function<void(const std::string& key, const void* value)>;
    void (*forEach)(const void* map, const Visit& visit) = nullptr;

    const void* (*get)(const void* maybe) = nullptr; // null when absent
    void* (*make)(void* maybe) = nullptr;            // the value, made if absent
};

// The number of an enumeration's value.
int64_t EnumValue(const Type&, const void* value);
void SetEnum(const Type&, void* value, int64_t number);
const EnumName* FindName(const Type&, int64_t number); // null if it has none

struct Field {
    enum Flags : uint8_t { None = 0, WireOnly = 1, Always = 2 };

    std::string_view name;
    const Type* type;
    size_t offset;
    int number; // on the wire; 0: not there
    uint8_t flags;

    void* In(void* record) const { return static_cast<char*>(record) + offset; }
    const void* In(const void* record) const { return static_cast<const char*>(record) + offset; }
};

struct Record {
    Record(std::vector<Field> listed, std::optional<Field> undeclared, const void* (*fresh)());
    Record(const Record&) = delete;

    std::vector<Field> fields;       // in the order in which they are listed
    std::vector<const Field*> wire;  // those with a number, by number
    std::optional<Field> undeclared; // Bytes
    const void* (*fresh)();          // a new record, with every default

    const Field* Find(std::string_view name) const;
};

template <class T>
const Record& FieldsOf();
template <class T>
constexpr Type MakeType();
template <class T>
inline constexpr Type TypeOf = MakeType<T>();

// Collects the fields of a T.
template <class T>
class Fields {
public:
    template <class M, class C>
    void operator()(const char* name, M C::* member, int number = 0) {
        Add(name, member, number, Field::None);
    }

    // Members of any such record, and their names: "name, difficulty, goals".
    template <class... M>
    void List(const T& record, std::string_view names, const M&... members) {
        const auto add = [&]<class Member>(const Member& member) {
            const std::string_view name = names.substr(0, names.find(','));
            names.remove_prefix(std::min(name.size() + 2, names.size()));
            const auto offset =
                reinterpret_cast<const char*>(&member) - reinterpret_cast<const char*>(&record);
            listed.push_back({name, &TypeOf<Member>, size_t(offset), 0, Field::None});
        };
        (add(members), ...);
    }

    // Not in the JSON.
    template <class M, class C>
    void Wire(const char* name, M C::* member, int number) {
        Add(name, member, number, Field::WireOnly);
    }

    // On the wire even at its default.
    template <class M, class C>
    void Always(const char* name, M C::* member, int number) {
        Add(name, member, number, Field::Always);
    }

    // Holds whatever the wire brings that is not listed, and writes it back last. The others drop that.
    template <class C>
    void Undeclared(Bytes C::* member) {
        undeclared = Make("", member, 0, Field::WireOnly);
    }

    // The fields of a base, in this place among the others.
    template <class B>
    void Base() {
        // The address is never read; it only must not be null.
        T* self = reinterpret_cast<T*>(std::uintptr_t{1} << 12);
        auto offset = reinterpret_cast<char*>(static_cast<B*>(self)) - reinterpret_cast<char*>(self);
        for (Field field : FieldsOf<B>().fields) {
            field.offset += size_t(offset);
            listed.push_back(field);
        }
    }

    std::vector<Field> listed;
    std::optional<Field> undeclared;

private:
    template <class M, class C>
    void Add(const char* name, M C::* member, int number, uint8_t flags) {
        listed.push_back(Make(name, member, number, flags));
    }

    template <class M, class C>
    static Field Make(const char* name, M C::* member, int number, uint8_t flags) {
        M T::* own = member;
        static_assert(sizeof own == sizeof(std::ptrdiff_t));
        auto offset = __builtin_bit_cast(std::ptrdiff_t, own); // a pointer to a data member is its offset
        return {name, &TypeOf<M>, size_t(offset), number, flags};
    }
};

// The table of an enumeration's names, for its EnumNames.
template <class E>
struct NamedValue {
    const char* name;
    E value;
};
template <class E, size_t N>
constexpr std::array<EnumName, N> Names(const NamedValue<E> (&values)[N]) {
    std::array<EnumName, N> names{};
    for (size_t i = 0; i < N; i++) names[i] = {values[i].name, int64_t(values[i].value)};
    return names;
}

template <class E>
inline constexpr auto NamesOf = EnumNames(E{});

// The name of an enumeration's value; empty if it has none. And the value of a name.
template <class E>
constexpr std::string_view NameOf(E value) {
    for (const EnumName& each : NamesOf<E>)
        if (each.value == int64_t(value)) return each.name;
    return {};
}

template <class E>
constexpr std::optional<E> ValueOf(std::string_view name) {
    for (const EnumName& each : NamesOf<E>)
        if (each.name == name) return static_cast<E>(each.value);
    return {};
}

// ---- from here on only what the lines above are made of

namespace detail {

// What each kind of type is to readers and writers. A record, if it is none of those that follow.
template <class T>
constexpr Type Describe(std::type_identity<T>) {
    Type type{Type::Record, sizeof(T)};
    type.record = &FieldsOf<T>;
    return type;
}

template <class T>
    requires std::is_integral_v<T>
constexpr Type Describe(std::type_identity<T>) {
    static_assert(sizeof(T) == 4 || sizeof(T) == 8, "whole numbers have 32 or 64 bits");
    constexpr Type::Kind small = std::is_signed_v<T> ? Type::Int32 : Type::UInt32;
    constexpr Type::Kind large = std::is_signed_v<T> ? Type::Int64 : Type::UInt64;
    return {sizeof(T) == 4 ? small : large, sizeof(T)};
}

constexpr Type Describe(std::type_identity<bool>) { return {Type::Bool, sizeof(bool)}; }
constexpr Type Describe(std::type_identity<float>) { return {Type::Float, sizeof(float)}; }
constexpr Type Describe(std::type_identity<double>) { return {Type::Double, sizeof(double)}; }
constexpr Type Describe(std::type_identity<std::string>) { return {Type::Text, sizeof(std::string)}; }
constexpr Type Describe(std::type_identity<Bytes>) { return {Type::Bytes, sizeof(Bytes)}; }

template <class E>
    requires std::is_enum_v<E>
constexpr Type Describe(std::type_identity<E>) {
    Type type{Type::Enum, sizeof(E)};
    if constexpr (requires { EnumNames(E{}); }) {
        type.names = NamesOf<E>.data();
        type.nameCount = NamesOf<E>.size();
    }
    return type;
}

template <class T>
constexpr Type Describe(std::type_identity<std::vector<T>>) {
    using List = std::vector<T>;
    Type type{Type::List, sizeof(List)};
    type.element = &TypeOf<T>;
    if constexpr (!std::is_same_v<T, bool>) {
        type.count = [](const void* list) { return static_cast<const List*>(list)->size(); };
        type.resize = [](void* list, size_t count) { static_cast<List*>(list)->resize(count); };
        type.at = [](void* list, size_t i) -> void* { return &(*static_cast<List*>(list))[i]; };
    }
    return type;
}

template <class T>
constexpr Type Describe(std::type_identity<std::map<std::string, T>>) {
    using Map = std::map<std::string, T>;
    Type type{Type::Map, sizeof(Map)};
    type.element = &TypeOf<T>;
    type.find = [](void* map, const std::string& key) -> void* { return &(*static_cast<Map*>(map))[key]; };
    type.clear = [](void* map) { static_cast<Map*>(map)->clear(); };
    type.forEach = [](const void* map, const Type::Visit& visit) {
        for (const auto& [key, value] : *static_cast<const Map*>(map)) visit(key, &value);
    };
    return type;
}

// A std::optional, unique_ptr or shared_ptr.
template <class T>
    requires requires(T& held) {
        held.reset();
        *held;
    }
constexpr Type Describe(std::type_identity<T>) {
    using Element = std::remove_reference_t<decltype(*std::declval<T&>())>;
    Type type{Type::Maybe, sizeof(T)};
    type.element = &TypeOf<Element>;
    type.clear = [](void* maybe) { static_cast<T*>(maybe)->reset(); };
    type.get = [](const void* maybe) -> const void* {
        const T& held = *static_cast<const T*>(maybe);
        return held ? &*held : nullptr;
    };
    type.make = [](void* maybe) -> void* {
        T& held = *static_cast<T*>(maybe);
        if (held) return &*held;
        if constexpr (requires { held.emplace(); })
            held.emplace();
        else
            held.reset(new Element());
        return &*held;
    };
    return type;
}

} // namespace detail

template <class T>
constexpr Type MakeType() {
    return detail::Describe(std::type_identity<T>());
}

namespace detail {

template <class T>
void ListFields(Fields<T>& f) {
    T().Fields(f); // FIELDS tells a record's members by where they lie in one
}

inline void ListFields(Fields<Vec2>& f) {
    const Vec2 v;
    f.List(v, "x, y", v.x, v.y);
}

inline void ListFields(Fields<Vec3>& f) {
    const Vec3 v;
    f.List(v, "x, y, z", v.x, v.y, v.z);
}

inline void ListFields(Fields<Vec4>& f) {
    const Vec4 v;
    f.List(v, "x, y, z, w", v.x, v.y, v.z, v.w);
}

inline void ListFields(Fields<Quaternion>& f) {
    const Quaternion q;
    f.List(q, "x, y, z, w", q.x, q.y, q.z, q.w);
}

inline void ListFields(Fields<Color>& f) {
    const Color c;
    f.List(c, "r, g, b, a", c.r, c.g, c.b, c.a);
}

inline void ListFields(Fields<Rect>& f) {
    const Rect r;
    f.List(r, "x, y, width, height", r.x, r.y, r.width, r.height);
}

} // namespace detail

template <class T>
const Record& FieldsOf() {
    static const Record record = [] {
        Fields<T> fields;
        detail::ListFields(fields);
        return Record(std::move(fields.listed), fields.undeclared, []() -> const void* {
            static const T* const fresh = new T; // for as long as anything may be written
            return fresh;
        });
    }();
    return record;
}

} // namespace engine
