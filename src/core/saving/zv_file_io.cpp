#include "core/saving/zv_file_io.h"

#include "core/saving/base64.h"
#include "core/saving/hash.h"
#include "engine/app.h"
#include "engine/files.h"
#include "engine/settings_store.h"

namespace game::ZVFileIO {
namespace {

using engine::Before;
using engine::Bytes;
using engine::Settings;
using engine::Sum;

// An entry says which file it takes the place of. As long as that one is still there, the entry is the
// younger copy. Times of files wouldn't do: players turn their clocks.
std::string ReplacesKey(const std::string& name) { return name + ".replaces"; }

std::string HashOfFile(const std::string& name) {
    auto text = engine::ReadText(FullPath(name));
    return text ? Hash::getHashSha256(*text) : "";
}

bool IsEntryYounger(const std::string& name) {
    return Settings().Has(name) && Settings().Text(ReplacesKey(name)) == HashOfFile(name);
}

bool WriteEntry(const std::string& name, const std::string& text) {
    Settings().SetText(name, text);
    Settings().SetText(ReplacesKey(name), HashOfFile(name));
    return Settings().Flush();
}

std::optional<Bytes> ReadEntry(const std::string& name, const std::function<bool(const Bytes&)>& accepts) {
    if (!Settings().Has(name)) return {};
    std::string text = Settings().Text(name);
    std::optional<Bytes> bytes = FromBase64(text);
    if (bytes && accepts(*bytes)) return bytes;
    engine::LogError("PROBLEM WITH LOADING {} {}", name,
                     bytes ? "the record is broken" : "the entry is no Base64");
    if (engine::KeepAside(FullPath(name), text)) {
        Settings().Delete(name);
        Settings().Flush();
    }
    return {};
}

std::optional<Bytes> ReadFile(const std::string& name, const std::function<bool(const Bytes&)>& accepts) {
    std::optional<Bytes> bytes = engine::ReadBytes(FullPath(name));
    if (!bytes || accepts(*bytes)) return bytes;
    engine::LogError("PROBLEM WITH LOADING {} the record in the file is broken", name);
    engine::SetAside(FullPath(name));
    return {};
}

} // namespace

std::string FullPath(const std::string& name) { return engine::App::Get().settings.dataFolder + "/" + name; }

bool FileExists(const std::string& name) {
    return Settings().Has(name) || engine::FileExists(FullPath(name));
}

bool Write(const std::string& name, const std::string& text) {
    bool isEntryWritten = WriteEntry(name, text);
    return engine::ReplaceFile(FullPath(name), text, Before::Goes, Sum::Kept) && isEntryWritten;
}

bool Write(const std::string& name, const Bytes& bytes) {
    bool isEntryWritten = WriteEntry(name, ToBase64(bytes));
    return engine::ReplaceFile(FullPath(name), bytes, Before::Goes, Sum::Kept) && isEntryWritten;
}

std::optional<std::string> ReadText(const std::string& name) {
    if (!IsEntryYounger(name) && !(Settings().Has(name) && engine::IsDamaged(FullPath(name))))
        if (auto text = engine::ReadText(FullPath(name))) {
            Settings().SetText(name, *text);
            return text;
        }
    return Settings().Has(name) ? std::optional(Settings().Text(name)) : std::nullopt;
}

std::optional<Bytes> Read(const std::string& name, const std::function<bool(const Bytes&)>& accepts) {
    if (IsEntryYounger(name))
        if (auto bytes = ReadEntry(name, accepts)) return bytes;
    if (engine::IsDamaged(FullPath(name))) // half a record may look whole
        if (auto bytes = ReadEntry(name, accepts)) {
            engine::SetAside(FullPath(name));
            return bytes;
        }
    if (auto bytes = ReadFile(name, accepts)) {
        Settings().SetText(name, ToBase64(*bytes));
        return bytes;
    }
    return ReadEntry(name, accepts);
}

} // namespace game::ZVFileIO
