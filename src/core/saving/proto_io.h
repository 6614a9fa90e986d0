#pragma once

#include "contracts/codec.h"
#include "core/saving/base64.h"
#include "core/saving/zv_file_io.h"

// Loads and saves records by the name of their item.
namespace game::ProtoIO {

// None if there is no such item, or no copy of it can be read.
template <class T>
std::optional<T> LoadFromFile(const std::string& name) {
    std::optional<T> model;
    ZVFileIO::Read(name, [&](const engine::Bytes& bytes) {
        model = contracts::Decode<T>(bytes);
        return model.has_value();
    });
    return model;
}

template <class T>
bool SaveToFile(const std::string& name, const T& model) {
    std::optional<engine::Bytes> bytes = contracts::Encode(model);
    return bytes && ZVFileIO::Write(name, *bytes);
}

template <class T>
std::optional<T> LoadFromBase64String(std::string_view text) {
    std::optional<engine::Bytes> bytes = FromBase64(text);
    return bytes ? contracts::Decode<T>(*bytes) : std::nullopt;
}

} // namespace game::ProtoIO
