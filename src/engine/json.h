#pragma once

#include "engine/fields.h"

// Records as JSON, with exactly the members and the order of their field lists.
namespace engine {

enum class JsonStyle {
    Compact,
    Pretty, // every member on a line of its own
    Wide    // on one line whatever fits there, and without members that have their default: for large files
            // that people write
};
enum class EnumsAs { Numbers, Names }; // names for what people write; reading takes both

template <class T>
std::string ToJson(const T& value, JsonStyle = JsonStyle::Compact, EnumsAs = EnumsAs::Numbers);

// Reads over `value`: a member that the text lacks, or that has another type there, keeps what it has, and
// members without a field are skipped. A text that is no JSON is logged, answered with false, and changes
// nothing.
template <class T>
bool FromJson(std::string_view text, T& value);

// JSON of which no record is known, to be read only. What is missing is a false Json, on which one can go on
// asking.
class Json {
public:
    static Json Parse(std::string_view text); // false if it is no JSON, which is logged

    explicit operator bool() const { return node != nullptr; }
    Json operator[](std::string_view member) const;
    Json operator[](size_t element) const;
    size_t Size() const;                    // of a list or an object
    std::vector<std::string> Names() const; // of an object's members, in their order

    bool IsText() const;
    bool IsNumber() const;
    bool IsList() const;
    bool IsObject() const;

    // The value, or `otherwise` if it is missing or of another type.
    bool Bool(bool otherwise = false) const;
    int64_t Int(int64_t otherwise = 0) const;
    double Number(double otherwise = 0) const;
    std::string Text(std::string_view otherwise = "") const;

    std::string Write() const; // compact
    template <class T>
    bool To(T& value) const; // as FromJson

private:
    friend bool ReadJson(const Json&, void* value, const Type&);

    std::shared_ptr<const void> whole;
    const void* node = nullptr;
};

std::string WriteJson(const void* value, const Type&, JsonStyle, EnumsAs);
bool ReadJson(std::string_view text, void* value, const Type&);
bool ReadJson(const Json&, void* value, const Type&);
// An asset: what is skipped, but for its own "type", is logged with its place in `file`.
bool ReadJson(std::string_view text, void* value, const Type&, const std::string& file);

template <class T>
std::string ToJson(const T& value, JsonStyle style, EnumsAs enums) {
    return WriteJson(&value, TypeOf<T>, style, enums);
}

template <class T>
bool FromJson(std::string_view text, T& value) {
    return ReadJson(text, &value, TypeOf<T>);
}

template <class T>
bool Json::To(T& value) const {
    return ReadJson(*this, &value, TypeOf<T>);
}

} // namespace engine
