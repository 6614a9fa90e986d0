// Makes C++ structs of a schema, whose own head says how it is written:
//
//     generate_records SCHEMA FOLDER    writes the headers that the schema names, records_0.cpp ... and
//                                       all_records.cpp
//
// The structs are flat, each behind the ones it holds: classes nested as in the schema would have to be
// complete before each other. Aliases inside the outer struct give them their nested names.

#include <algorithm>
#include <cstdlib>
#include <fstream>
#include <iostream>
#include <map>
#include <memory>
#include <set>
#include <sstream>
#include <string>
#include <utility>
#include <vector>

namespace {

const int SourceCount = 4; // compiled side by side

// A field whose type is a key here is never looked up among the definitions, so a record with such
// a name couldn't be used by any field.
const std::map<std::string, std::string> PlainTypes = {
    {"int32", "int32_t"}, {"int64", "int64_t"}, {"bool", "bool"},
    {"float", "float"},   {"double", "double"}, {"string", "std::string"},
};

struct Field {
    std::string label; // list, optional, required or none
    // initial is a single word of the schema, copied as it is into the header as C++. So it can
    // hold no blank and none of the signs {}=, or #.
    std::string type, name, number, initial;
    // The struct gets the member all the same. Only the call in WriteFields changes, and there
    // this outranks required.
    bool isWireOnly = false;
    // Kept because an unknown type or a circle comes to light only after the whole schema is read.
    int line = 0;
};

struct Definition {
    // Index into Schema::headers. Nested definitions share the index of the outer one, as no
    // header can begin inside a body.
    size_t header = 0;
    std::string space;             // ProtoModels::Snooker
    std::vector<std::string> path; // RecMatch, BallState
    // isWritten outlasts the pass over one header, so what an earlier header holds isn't written
    // again.
    bool isEnum = false, isOpen = false, isWritten = false;
    std::vector<std::pair<std::string, std::string>> values; // of an enumeration
    std::vector<Field> fields;

    // The path must have at least one part. {RecMatch, BallState} gives RecMatch_BallState with
    // "_", the C++ name, and RecMatch.BallState with ".", the schema's name.
    std::string Joined(const char* by) const {
        std::string all = path.front();
        for (size_t i = 1; i < path.size(); i++) all += by + path[i];
        return all;
    }
    std::string Flat() const { return Joined("_"); }
    std::string Full() const { return space + "::" + Flat(); }
};

[[noreturn]] void Fail(int line, const std::string& what) {
    std::cerr << "schema, line " << line << ": " << what << "\n";
    std::exit(1);
}

struct Token {
    std::string text;
    int line;
};

class Schema {
public:
    // Cuts the whole text into tokens first and parses them afterwards, so that the parser can
    // look ahead and a token still knows its line.
    explicit Schema(std::istream& text) {
        std::string line;
        for (int number = 1; std::getline(text, line); number++) {
            std::string word;
            // exchange leaves word empty for the next token. The check keeps blanks in a row from
            // making empty tokens.
            auto end = [&] {
                if (!word.empty()) tokens.push_back({std::exchange(word, ""), number});
            };
            // Without a '#', find gives npos and substr the whole line.
            for (char c : line.substr(0, line.find('#'))) {
                if (std::isspace(static_cast<unsigned char>(c))) {
                    end();
                } else if (std::string("{}=,").find(c) != std::string::npos) {
                    // A sign also ends the word before it, so "score=3" becomes score, = and 3
                    // without any blanks.
                    end();
                    tokens.push_back({std::string(1, c), number});
                } else {
                    word += c;
                }
            }
            // A word ends with its line at the latest. Otherwise it would grow together with the
            // first one of the next line.
            end();
        }
        // A header or namespace holds for the definitions behind it until the next one is named.
        // There has to be a header before the first definition, which takes the index of the last
        // header.
        while (at < tokens.size()) {
            if (Accept("header"))
                headers.push_back(Take());
            else if (Accept("namespace"))
                space = WithColons(Take());
            else if (headers.empty())
                Fail(Line(), "expected a header first");
            else
                ReadDefinition({});
        }
    }

    std::vector<std::string> headers;

    // Outer definitions stand before their nested ones. The pointers keep each definition in its
    // place while the vector grows: ReadDefinition holds a reference across its recursion, and
    // Find hands out plain pointers.
    std::vector<std::unique_ptr<Definition>> definitions;

    // From the innermost record outwards, then from the innermost namespace.
    Definition* Find(const std::string& name, const Definition& user, int line) const {
        // For X used by RecMatch.BallState in A::B this tries RecMatch.BallState.X, RecMatch.X and
        // X in A::B, then X in A. The scope is used up after the first namespace, so the outer
        // ones are searched for the bare name only.
        std::string in = user.space;
        std::vector<std::string> scope = user.path;
        for (;;) {
            for (;; scope.pop_back()) {
                std::string path;
                for (const auto& part : scope) path += part + ".";
                for (const auto& each : definitions)
                    if (each->space == in && each->Joined(".") == path + name) return each.get();
                if (scope.empty()) break;
            }
            size_t outer = in.rfind("::");
            if (outer == std::string::npos) Fail(line, "there is no " + name);
            in.resize(outer);
        }
    }

private:
    std::vector<Token> tokens;
    size_t at = 0;
    std::string space;

    // Behind the last token this gives the line of the last one, so that an error at the end still
    // has a place.
    int Line() const { return tokens[std::min(at, tokens.size() - 1)].line; }
    std::string Take() {
        if (at == tokens.size()) Fail(Line(), "something is missing at the end");
        return tokens[at++].text;
    }
    // Moves on only if the text matches. That lets the parser try one word after the other without
    // stepping back.
    bool Accept(const char* text) {
        if (at == tokens.size() || tokens[at].text != text) return false;
        at++;
        return true;
    }
    void Expect(const char* text) {
        if (!Accept(text)) Fail(Line(), std::string("expected ") + text);
    }
    static std::string WithColons(std::string name) {
        for (size_t dot; (dot = name.find('.')) != name.npos;) name.replace(dot, 1, "::");
        return name;
    }

    // Only looks, and leaves the word to ReadDefinition. It also means that a field can't begin
    // with a type called open, record or enum.
    bool IsDefinitionNext() const {
        const std::string& next = tokens[std::min(at, tokens.size() - 1)].text;
        return next == "open" || next == "record" || next == "enum";
    }

    // The path is a copy, so each nested definition adds its own name without changing that of its
    // neighbours.
    void ReadDefinition(std::vector<std::string> path) {
        definitions.push_back(std::make_unique<Definition>());
        Definition& made = *definitions.back();
        made.header = headers.size() - 1;
        made.space = space;
        made.isOpen = Accept("open");
        // After open only a record can follow: isEnum stays false, and Expect refuses the word
        // enum.
        made.isEnum = !made.isOpen && Accept("enum");
        if (!made.isEnum) Expect("record");
        path.push_back(Take());
        made.path = path;
        Expect("{");
        while (!Accept("}")) {
            if (made.isEnum) {
                std::string name = Take();
                Expect("=");
                made.values.emplace_back(name, Take());
                Accept(",");
            } else if (IsDefinitionNext()) {
                ReadDefinition(path);
            } else {
                made.fields.push_back(ReadField());
            }
        }
        // Numbers are compared as text, within one record; nested records have a set of their own.
        // Enumerations have no fields, so their values may repeat.
        std::set<std::string> numbers;
        for (const Field& field : made.fields)
            if (!numbers.insert(field.number).second)
                Fail(field.line, "number " + field.number + " is taken");
    }

    // The order is fixed: label, type, name, = and number, then default, then wire, as in
    // "optional int32 score = 3 default 5 wire".
    Field ReadField() {
        Field field;
        field.line = Line();
        for (const char* label : {"list", "optional", "required"})
            if (Accept(label)) field.label = label;
        field.type = Take();
        field.name = Take();
        Expect("=");
        field.number = Take();
        if (Accept("default")) field.initial = Take();
        field.isWireOnly = Accept("wire");
        return field;
    }
};

// isRecord is only written for types of the schema, but read for plain ones too, so the caller
// must set it to false before.
std::string CppType(const Schema& schema, const Definition& user, const Field& field, bool& isRecord) {
    std::string type;
    auto plain = PlainTypes.find(field.type);
    if (plain != PlainTypes.end()) {
        type = plain->second;
    } else {
        const Definition* found = schema.Find(field.type, user, field.line);
        type = found->Full();
        isRecord = !found->isEnum;
    }
    // Lists come first, so a list of records holds the records themselves. Any other record
    // becomes optional, even a required one; an enumeration only with that label.
    if (field.label == "list") return "std::vector<" + type + ">";
    if (field.label == "optional" || isRecord) return "std::optional<" + type + ">";
    return type;
}

// EnumNames stands in the namespace of its enumeration, so an unqualified call finds it by its
// argument.
void WriteEnum(std::ostream& out, const Definition& made) {
    out << "enum class " << made.Flat() << " {";
    for (const auto& [name, value] : made.values) out << " " << name << " = " << value << ",";
    out << " };\nconstexpr auto EnumNames(" << made.Flat() << ") {\n    return engine::Names<" << made.Flat()
        << ">({";
    for (const auto& [name, value] : made.values)
        out << "{\"" << name << "\", " << made.Flat() << "::" << name << "}, ";
    out << "});\n}\n";
}

void WriteStruct(std::ostream& out, const Schema& schema, const Definition& made) {
    std::string aliases;
    for (const auto& each : schema.definitions) {
        // Takes direct children only: same namespace, and a path that is one part longer and
        // begins with this one. The length is checked first, so equal never reads past the end of
        // the longer path.
        if (each->space != made.space || each->path.size() != made.path.size() + 1 ||
            !std::equal(made.path.begin(), made.path.end(), each->path.begin()))
            continue;
        // An alias needs no more than a declared name. A child that no field uses may be defined
        // further down.
        out << (each->isEnum ? "enum class " : "struct ") << each->Flat() << ";\n";
        aliases += "    using " + each->path.back() + " = " + each->Full() + ";\n";
    }
    out << "struct " << made.Flat() << " {\n" << aliases;
    for (const Field& field : made.fields) {
        bool isRecord = false;
        std::string type = CppType(schema, made, field, isRecord);
        out << "    " << type << " " << field.name;
        // Strings, lists and optionals start empty by themselves. Numbers, bools and enumerations
        // would start with any value, hence the {}.
        if (!field.initial.empty())
            out << " = " << field.initial;
        else if (field.label != "list" && field.label != "optional" && !isRecord && field.type != "string")
            out << "{}";
        out << ";\n";
    }
    if (made.isOpen) out << "    engine::Bytes undeclared;\n";
    out << "    static void Fields(engine::Fields<" << made.Flat() << ">&);\n};\n";
}

// Behind everything that it holds.
void WriteInOrder(std::ostream& out, const Schema& schema, Definition& made, std::set<Definition*>& open,
                  int line) {
    // Asked before the check for circles, so a type that several records use is simply done the
    // second time.
    if (made.isWritten) return;
    // open holds the chain from the first record to this one. If A holds B and B holds A, the
    // second A is already in it. The label doesn't matter: a list of itself is refused too.
    if (!open.insert(&made).second) Fail(line, made.Joined(".") + " would hold itself");
    for (const Field& field : made.fields)
        if (!PlainTypes.contains(field.type))
            WriteInOrder(out, schema, *schema.Find(field.type, made, field.line), open, field.line);
    open.erase(&made);
    made.isWritten = true;
    // Begins only after the recursion, so that no namespace block opens within another. Each
    // definition has its own block, as its neighbours may belong elsewhere.
    out << "\nnamespace " << made.space << " {\n";
    if (made.isEnum)
        WriteEnum(out, made);
    else
        WriteStruct(out, schema, made);
    out << "}\n";
}

// "required int32 score = 3" in RecMatch becomes f.Always("score", &RecMatch::score, 3).
void WriteFields(std::ostream& out, const Definition& made) {
    out << "\nvoid " << made.Full() << "::Fields(engine::Fields<" << made.Full() << ">& f) {\n";
    for (const Field& field : made.fields)
        out << "    f"
            << (field.isWireOnly            ? ".Wire"
                : field.label == "required" ? ".Always"
                                            : "")
            << "(\"" << field.name << "\", &" << made.Flat() << "::" << field.name << ", " << field.number
            << ");\n";
    if (made.isOpen) out << "    f.Undeclared(&" << made.Flat() << "::undeclared);\n";
    // Without any call f would be an unused parameter.
    if (made.fields.empty() && !made.isOpen) out << "    static_cast<void>(f);\n";
    out << "}\n";
}

const char* const Head = "// Generated from the schema: change that.\n";

} // namespace

int main(int count, char** arguments) {
    if (count != 3) {
        std::cerr << "generate_records SCHEMA FOLDER\n";
        return 1;
    }
    std::ifstream text(arguments[1]);
    if (!text) Fail(0, "can't be read");
    Schema schema(text);
    std::string folder = std::string(arguments[2]) + "/";

    // What an earlier header holds is there in the later ones.
    for (size_t i = 0; i < schema.headers.size(); i++) {
        std::ofstream header(folder + schema.headers[i] + ".h");
        header << Head << "#pragma once\n\n#include \""
               << (i ? "contracts/" + schema.headers[i - 1] : "engine/fields") << ".h\"\n";
        std::set<Definition*> open;
        for (const auto& made : schema.definitions)
            if (made->header == i) WriteInOrder(header, schema, *made, open, 0);
    }

    // Each header includes the one before, so the last brings them all.
    std::string include = "#include \"contracts/" + schema.headers.back() + ".h\"\n";
    std::vector<std::ostringstream> sources(SourceCount);
    for (auto& source : sources) source << Head << include;
    std::ostringstream all;
    all << Head << "#include \"contracts/all_records.h\"\n"
        << include << "\nconst std::vector<contracts::AnyRecord>& contracts::AllRecords() {\n"
        << "    static const std::vector<AnyRecord> all{\n";
    size_t next = 0;
    for (const auto& made : schema.definitions) {
        if (made->isEnum) continue;
        // Neighbours in the schema go to the same source. next counts records, the divisor counts
        // enumerations as well, so the index stays below SourceCount. With 10 definitions, 2 of
        // them enumerations, the 8 records go to 0, 0, 0, 1, 1, 2, 2, 2.
        WriteFields(sources[next++ * SourceCount / schema.definitions.size()], *made);
        all << "        Describe<" << made->Full() << ">(\"" << made->Joined(".") << "\"),\n";
    }
    all << "    };\n    return all;\n}\n";
    // Each source is written, even if no record fell to it.
    for (size_t i = 0; i < sources.size(); i++)
        std::ofstream(folder + "records_" + std::to_string(i) + ".cpp") << sources[i].str();
    std::ofstream last(folder + "all_records.cpp");
    // The flush makes a failed write show in the state of the stream before the return asks for
    // it.
    last << all.str() << std::flush;
    return last ? 0 : 1;
}
