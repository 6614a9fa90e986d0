#pragma once

#include <span>

#include "engine/fields.h"

// Records as bytes, in the wire format of protocol buffers. A field goes by the number in the record's list:
//
//     header = number * 8 + kind, a varint    0  varint: whole numbers, bools, enumerations
//     content                                 1  8 bytes: double      5  4 bytes: float
//                                             2  length, then text, a record, or numbers packed together
//
// What a new record holds anyway is left out, so a new record takes no bytes.
namespace contracts {

// None if an enumeration has a value outside its set.
template <class T>
std::optional<engine::Bytes> Encode(const T& record);

// None if the bytes are cut off, a field has another kind than its number says, or a bool or an enumeration
// has a value that it can't have.
template <class T>
std::optional<T> Decode(std::span<const uint8_t> bytes);

std::optional<engine::Bytes> EncodeValue(const void* value, const engine::Type&);
// On failure `fresh` is filled in part.
bool DecodeValue(std::span<const uint8_t> bytes, void* fresh, const engine::Type&);

template <class T>
std::optional<engine::Bytes> Encode(const T& record) {
    return EncodeValue(&record, engine::TypeOf<T>);
}

template <class T>
std::optional<T> Decode(std::span<const uint8_t> bytes) {
    std::optional<T> record(std::in_place);
    if (!DecodeValue(bytes, &*record, engine::TypeOf<T>)) record.reset();
    return record;
}

} // namespace contracts
