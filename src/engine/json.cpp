/*
 * Turns values into JSON and back by walking a Type, the description of a value, side by side with
 * the untyped memory it describes. Writing goes through Writer, which appends straight to a
 * string; only the wide style parses that string again and hands the tree to WideText for its
 * layout. Reading goes the other way: ParseText builds a tree or logs why it can't, and Read
 * copies what matches the type and leaves the rest as it was. Json keeps such a tree alive for
 * callers without a record, and its getters go through the same Read, so both convert alike.
 */
#include "engine/json.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <nlohmann/json.hpp>
#include <span>

#include "engine/lists.h"
#include "engine/log.h"

namespace engine {

using Node = nlohmann::ordered_json;

namespace {

// Walks a value by its type and appends to `out` without building a tree. `onlyChanges` leaves out
// fields that a reader would find set already; `depth` counts the open brackets for the indent.
struct Writer {
    std::string out;
    bool pretty;
    bool names;
    bool onlyChanges = false;
    int depth = 0;

    template <class N>
    void Number(const void* value) {
        char text[40];
        N number = *static_cast<const N*>(value);
        if constexpr (std::is_floating_point_v<N>)
            if (!std::isfinite(number)) { // JSON has no word for it
                out += "null";
                return;
            }
        out.append(text, std::to_chars(text, text + sizeof text, number).ptr);
    }

    void Text(std::string_view text) {
        const auto isPlain = [](char c) { return c >= 0x20 && c < 0x7f && c != '"' && c != '\\'; };
        if (std::ranges::all_of(text, isPlain)) {
            out += '"';
            out += text;
            out += '"';
        } else {
            // Broken UTF-8 would make the whole text unreadable, so it is replaced.
            out += Node(text).dump(-1, ' ', false, Node::error_handler_t::replace);
        }
    }

    void NewLine() {
        if (!pretty) return;
        out += '\n';
        out.append(size_t(depth) * 4, ' ');
    }

    // What stands between brackets: Next() comes before each element. Plain values stay on one line.
    struct Items {
        Writer& to;
        char close;
        bool oneLine;
        bool first = true;

        // The bracket opens here and closes in the destructor, so the scope of an Items decides
        // where the closing one lands, also when List returns early for bools.
        Items(Writer& to, char open, char close, bool oneLine = false)
            : to(to), close(close), oneLine(oneLine) {
            to.out += open;
            to.depth++;
        }

        void Next() {
            if (!first) to.out += oneLine && to.pretty ? ", " : ",";
            if (!oneLine) to.NewLine();
            first = false;
        }

        void Next(std::string_view name) {
            Next();
            to.Text(name);
            to.out += to.pretty ? ": " : ":";
        }

        ~Items() {
            to.depth--;
            // The depth is lowered by now, so the closing bracket lines up with the line that
            // opened it. Without elements no line is begun: an empty record stays {}.
            if (!first && !oneLine) to.NewLine();
            to.out += close;
        }
    };

    // What `record` holds in that field is what a reader starts from anyway.
    bool IsDefault(const Field& field, const void* record, const void* fresh) const {
        // Both are written in full and compared as text, so lists, maps and records need no
        // comparison of their own. What is written alike counts as equal: a NaN matches an
        // infinity, since both become null.
        Writer value{{}, false, names}, otherwise{{}, false, names};
        value.Value(field.In(record), *field.type);
        otherwise.Value(field.In(fresh), *field.type);
        return value.out == otherwise.out;
    }

    void Record(const void* value, const Type& type, const void* fresh) {
        Items items(*this, '{', '}');
        // A record without a counterpart, such as a list's element, is measured against its type's
        // own fresh one. A nested record gets its part of the outer fresh record instead, whose
        // defaults may differ: if the outer one starts it with a size of 5 and its own type with
        // 1, a size of 1 must be written.
        if (onlyChanges && !fresh) fresh = type.record().fresh();
        for (const Field& field : type.record().fields) {
            if (field.flags & Field::WireOnly) continue;
            if (onlyChanges && IsDefault(field, value, fresh)) continue;
            items.Next(field.name);
            Value(field.In(value), *field.type, onlyChanges ? field.In(fresh) : nullptr);
        }
    }

    void List(const void* value, const Type& type) {
        // Relies on the order of Type::Kind: those up to Enum, Bytes among them, go on one line,
        // those after it don't.
        Items items(*this, '[', ']', type.element->kind <= Type::Enum);
        if (!type.count) {
            // A missing `count` marks a std::vector<bool>, whose packed bits have no address. Each
            // is copied to a bool that Value can point to.
            for (bool bit : *static_cast<const std::vector<bool>*>(value)) {
                items.Next();
                Value(&bit, *type.element);
            }
            return;
        }
        for (size_t i = 0, count = type.count(value); i < count; i++) {
            items.Next();
            Value(type.at(const_cast<void*>(value), i), *type.element);
        }
    }

    // `fresh` is what a reader finds in the place of a record: null for a new one.
    void Value(const void* value, const Type& type, const void* fresh = nullptr) {
        switch (type.kind) {
        case Type::Bool: out += *static_cast<const bool*>(value) ? "true" : "false"; break;
        case Type::Int32: Number<int32_t>(value); break;
        case Type::UInt32: Number<uint32_t>(value); break;
        case Type::Int64: Number<int64_t>(value); break;
        case Type::UInt64: Number<uint64_t>(value); break;
        case Type::Float: Number<float>(value); break;
        case Type::Double: Number<double>(value); break;
        case Type::Text: Text(*static_cast<const std::string*>(value)); break;
        case Type::Bytes: {
            Items items(*this, '[', ']', true);
            for (uint8_t byte : *static_cast<const Bytes*>(value)) {
                items.Next();
                out += std::to_string(byte);
            }
            break;
        }
        case Type::Enum: {
            const int64_t number = EnumValue(type, value);
            if (const EnumName* named = names ? FindName(type, number) : nullptr) return Text(named->name);
            Number<int64_t>(&number);
            break;
        }
        case Type::Record: Record(value, type, fresh); break;
        case Type::List: List(value, type); break;
        case Type::Map: {
            Items items(*this, '{', '}');
            type.forEach(value, [&](const std::string& key, const void* element) {
                items.Next(key);
                Value(element, *type.element);
            });
            break;
        }
        // If the fresh record holds nothing here, null is passed on, and a record inside is
        // compared with the fresh one of its own type.
        case Type::Maybe:
            if (const void* held = type.get(value))
                Value(held, *type.element, fresh ? type.get(fresh) : nullptr);
            else
                out += "null";
            break;
        }
    }
};

// Lays out a text: on one line what fits there, short elements of a list side by side.
struct WideText {
    static constexpr size_t Columns = 110;

    static std::string OneLine(const Node& node) {
        std::string line;
        const auto add = [&](const std::string& item) { line += (line.size() > 1 ? ", " : "") + item; };
        if (node.is_object()) {
            line = "{";
            for (const auto& [name, member] : node.items()) add(Node(name).dump() + ": " + OneLine(member));
            return line + "}";
        }
        if (!node.is_array()) return node.dump();
        line = "[";
        for (const Node& element : node) add(OneLine(element));
        return line + "]";
    }

    // `used` columns are taken where it begins.
    static std::string Of(const Node& node, size_t indent, size_t used) {
        std::string line = OneLine(node);
        // Only lists and objects can be broken up, so a long text stays as it is. With 4 columns
        // taken, 105 characters still fit, as 109 is below 110; 106 are split.
        if (!node.is_structured() || std::max(indent, used) + line.size() < Columns) return line;
        const std::string pad(indent + 4, ' ');
        std::vector<std::string> lines;
        if (node.is_object()) {
            // The 8 are 4 of deeper indent, two quotes, a colon and a space: at indent 0, the
            // value of "size" begins after 12 columns.
            for (const auto& [name, member] : node.items())
                lines.push_back(pad + Node(name).dump() + ": " +
                                Of(member, indent + 4, indent + name.size() + 8));
        } else {
            for (const Node& element : node) {
                const std::string item = Of(element, indent + 4, 0);
                // The 2 leaves room for the comma and space between them. An element that broke
                // into several lines gets no neighbour on either side.
                const bool isSideBySide = !lines.empty() && lines.back().size() + item.size() < Columns - 2 &&
                                          (lines.back() + item).find('\n') == std::string::npos;
                if (isSideBySide)
                    lines.back() += ", " + item;
                else
                    lines.push_back(pad + item);
            }
        }
        std::string text(1, line.front());
        for (size_t i = 0; i < lines.size(); i++) text += (i ? ",\n" : "\n") + lines[i];
        return text + '\n' + std::string(indent, ' ') + line.back();
    }
};

// A number that doesn't fit is of the wrong type; a fraction loses what stands behind the point.
template <class N>
void ReadNumber(const Node& node, void* value) {
    N& number = *static_cast<N*>(value);
    if (!node.is_number()) return;
    if constexpr (std::is_floating_point_v<N>) {
        number = node.get<N>();
    } else if (node.is_number_unsigned()) {
        // The parser gives whole numbers without a minus as unsigned and those with one as signed.
        // A point, an exponent or a size beyond 64 bits makes it a double, handled last.
        if (auto read = node.get<uint64_t>(); std::in_range<N>(read)) number = static_cast<N>(read);
    } else if (node.is_number_integer()) {
        if (auto read = node.get<int64_t>(); std::in_range<N>(read)) number = static_cast<N>(read);
    } else {
        // Compared as doubles: the largest N itself may round up to one too many.
        double read = std::trunc(node.get<double>());
        // This power of two is exact in a double. For int32_t it is 2147483648, so 2147483647.9 is
        // cut to 2147483647 and fits, while 2147483648.0 doesn't. For unsigned types -0.5 is cut
        // to zero and passes.
        double end = std::ldexp(1.0, std::numeric_limits<N>::digits);
        if (read < end && read >= (std::is_signed_v<N> ? -end : 0)) number = static_cast<N>(read);
    }
}

void ReadEnum(const Node& node, void* value, const Type& type) {
    if (node.is_number_integer()) {
        // Whether it fits is found by storing it and reading it back: an enum of one unsigned byte
        // would give 44 for 300, so the old value returns. A number needs no name to be taken.
        const int64_t before = EnumValue(type, value), number = node.get<int64_t>();
        SetEnum(type, value, number);
        if (EnumValue(type, value) != number) SetEnum(type, value, before); // it doesn't fit
    }
    if (!node.is_string()) return;
    const auto& name = node.get_ref<const std::string&>();
    const std::span names(type.names, type.nameCount);
    if (const EnumName* known = FindIn(names, name, &EnumName::name))
        SetEnum(type, value, known->value);
    else
        LogError("JSON: there is no value named \"{}\"", name);
}

// Copies a node into the value as far as their types agree, calling itself for the parts. A
// mismatch is passed over in silence; telling of it is left to LogSkipped.
void Read(const Node& node, void* value, const Type& type) {
    switch (type.kind) {
    case Type::Bool:
        if (node.is_boolean()) *static_cast<bool*>(value) = node.get<bool>();
        break;
    case Type::Int32: ReadNumber<int32_t>(node, value); break;
    case Type::UInt32: ReadNumber<uint32_t>(node, value); break;
    case Type::Int64: ReadNumber<int64_t>(node, value); break;
    case Type::UInt64: ReadNumber<uint64_t>(node, value); break;
    case Type::Float: ReadNumber<float>(node, value); break;
    case Type::Double: ReadNumber<double>(node, value); break;
    case Type::Text:
        if (node.is_string()) *static_cast<std::string*>(value) = node.get_ref<const std::string&>();
        break;
    case Type::Bytes:
        if (!node.is_array()) break;
        static_cast<Bytes*>(value)->clear();
        // A zero byte is added before each element is read, so one that doesn't fit leaves the
        // zero and the others keep their places: [1, 300, 2] becomes 1, 0, 2.
        for (const Node& byte : node) ReadNumber<uint8_t>(byte, &static_cast<Bytes*>(value)->emplace_back());
        break;
    case Type::Enum: ReadEnum(node, value, type); break;
    case Type::Record:
        if (!node.is_object()) break;
        for (const Field& field : type.record().fields) {
            if (field.flags & Field::WireOnly) continue;
            if (auto member = node.find(field.name); member != node.end())
                Read(*member, field.In(value), *field.type);
        }
        break;
    case Type::List:
        if (!node.is_array()) break;
        if (!type.count) { // a list of bools
            auto& bits = *static_cast<std::vector<bool>*>(value);
            bits.clear();
            // Read can't be given the address of a packed bit. What isn't a boolean becomes false,
            // so that those after it keep their index.
            for (const Node& bit : node) bits.push_back(bit.is_boolean() && bit.get<bool>());
            break;
        }
        type.resize(value, 0); // or the old elements would keep what the new ones leave out
        type.resize(value, node.size());
        for (size_t i = 0; i < node.size(); i++) Read(node[i], type.at(value, i), *type.element);
        break;
    case Type::Map:
        if (!node.is_object()) break;
        type.clear(value);
        for (const auto& [key, member] : node.items()) Read(member, type.find(value, key), *type.element);
        break;
    case Type::Maybe:
        // Null empties it. Anything else makes a value first and then reads into it, so a node of
        // the wrong type still leaves it filled, with what `make` put there.
        if (node.is_null())
            type.clear(value);
        else
            Read(node, type.make(value), *type.element);
        break;
    }
}

// What JSON calls the values of each Type::Kind before Maybe.
constexpr std::string_view JsonNames[] = {"boolean", "number", "number", "number", "number",
                                          "number",  "number", "string", "array",  "string",
                                          "object",  "array",  "object"};
static_assert(std::size(JsonNames) == Type::Maybe);

// Names what Read skips.
void LogSkipped(const Node& node, const Type& type, const std::string& place) {
    if (type.kind == Type::Maybe) {
        if (!node.is_null()) LogSkipped(node, *type.element, place);
    } else if (node.type_name() != JsonNames[type.kind] && !(type.kind == Type::Enum && node.is_number())) {
        LogErrorOnce("{} is of type {}, not {}", place, node.type_name(), JsonNames[type.kind]);
    } else if (type.record || type.element) {
        // The place grows by a word per level. Begun with "list.json:", it may end as "list.json:
        // items 2 size is of type string, not number".
        for (const auto& [name, member] : node.items()) { // those of a list are called 0, 1 ...
            const Field* field = type.record ? type.record().Find(name) : nullptr;
            if (const Type* known = field ? field->type : type.element)
                LogSkipped(member, *known, place + ' ' + name);
            else
                LogErrorOnce("{} {} is unknown", place, name);
        }
    }
}

// Reading and writing go call within call: what nests without end would take the whole stack.
bool IsNestedDeeper(const Node& node, int most) {
    // Counts only lists and objects: with `most` at 1, [1] passes and [[1]] is too deep. It stops
    // once `most` is 0, so its own calls stay within the limit too.
    return node.is_structured() && (most == 0 || std::ranges::any_of(node, [&](const Node& each) {
                                        return IsNestedDeeper(each, most - 1);
                                    }));
}

std::optional<Node> ParseText(std::string_view text) {
    try {
        Node node = Node::parse(text);
        if (!IsNestedDeeper(node, 200)) return node;
        LogError("JSON: nested too deeply");
    } catch (const std::exception& error) {
        LogError("JSON: {}", error.what());
    }
    return {};
}

// Json holds its node as a void pointer, which keeps the JSON library out of the header. The
// address must be that of a Node, and not null.
const Node& Of(const void* node) { return *static_cast<const Node*>(node); }

} // namespace

// Only the wide style leaves out defaults, and only it takes a second pass: WideText needs a tree
// whose parts it can measure before it breaks a line.
std::string WriteJson(const void* value, const Type& type, JsonStyle style, EnumsAs enums) {
    const bool isWide = style == JsonStyle::Wide;
    Writer writer{{}, style == JsonStyle::Pretty, enums == EnumsAs::Names, isWide};
    writer.Value(value, type);
    return isWide ? WideText::Of(Node::parse(writer.out), 0, 0) : std::move(writer.out);
}

bool ReadJson(std::string_view text, void* value, const Type& type) {
    std::optional<Node> node = ParseText(text);
    if (node) Read(*node, value, type);
    return node.has_value();
}

bool ReadJson(std::string_view text, void* value, const Type& type, const std::string& file) {
    std::optional<Node> node = ParseText(text);
    if (!node) return false;
    Read(*node, value, type);
    // Erased only after Read, so that a record with a field of that name has been filled from it.
    node->erase("type");
    LogSkipped(*node, type, file + ":");
    return true;
}

Json Json::Parse(std::string_view text) {
    Json json;
    if (std::optional<Node> node = ParseText(text)) {
        auto whole = std::make_shared<Node>(std::move(*node));
        json.node = whole.get();
        json.whole = std::move(whole);
    }
    return json;
}

// The part found shares ownership of the whole tree and points into it: nothing is copied, and it
// may outlive the Json it came from. A member that is null in the text counts as found, though its
// getters give `otherwise`.
Json Json::operator[](std::string_view member) const {
    Json found;
    if (!IsObject()) return found;
    if (auto at = Of(node).find(member); at != Of(node).end()) {
        found.whole = whole;
        found.node = &*at;
    }
    return found;
}

Json Json::operator[](size_t element) const {
    Json found;
    if (IsList() && element < Of(node).size()) {
        found.whole = whole;
        found.node = &Of(node)[element];
    }
    return found;
}

size_t Json::Size() const { return IsList() || IsObject() ? Of(node).size() : 0; }

std::vector<std::string> Json::Names() const {
    std::vector<std::string> names;
    if (IsObject())
        for (const auto& [name, member] : Of(node).items()) names.push_back(name);
    return names;
}

bool Json::IsText() const { return node && Of(node).is_string(); }
bool Json::IsNumber() const { return node && Of(node).is_number(); }
bool Json::IsList() const { return node && Of(node).is_array(); }
bool Json::IsObject() const { return node && Of(node).is_object(); }

// The parameter is itself the target: Read overwrites it only where the type matches, else the
// fallback is still there to return. The next three getters work alike.
bool Json::Bool(bool otherwise) const {
    if (node) Read(Of(node), &otherwise, TypeOf<bool>);
    return otherwise;
}

// ReadNumber's rules hold here: 2.9 gives 2, and a number out of range gives `otherwise`.
int64_t Json::Int(int64_t otherwise) const {
    if (node) Read(Of(node), &otherwise, TypeOf<int64_t>);
    return otherwise;
}

double Json::Number(double otherwise) const {
    if (node) Read(Of(node), &otherwise, TypeOf<double>);
    return otherwise;
}

std::string Json::Text(std::string_view otherwise) const {
    std::string text(otherwise);
    if (node) Read(Of(node), &text, TypeOf<std::string>);
    return text;
}

std::string Json::Write() const {
    return node ? Of(node).dump(-1, ' ', false, Node::error_handler_t::replace) : std::string();
}

// Answers whether there was anything to read, not whether its type matched.
bool ReadJson(const Json& json, void* value, const Type& type) {
    if (json) Read(Of(json.node), value, type);
    return bool(json);
}

} // namespace engine
