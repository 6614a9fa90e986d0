#include "core/saving/zv_file_io.h"

#include <map>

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
// younger copy. Times of files wouldn't do: players turn their clocks. In older settings that stand
// in it says nothing: the file may be again what their entry once replaced.
std::string ReplacesKey(const std::string& name) {
    return name + std::string(engine::SettingsStore::OfTheNewest);
}

// The hash of the file; empty if there is none. While the data folder is out of reach, those of all that may
// lie there: of what was last seen, and of what was written since.
std::string& HashOfFile(const std::string& name) {
    struct Seen {
        std::map<std::string, std::string> hashes;
    };
    std::string& hash = engine::App::Get().Own<Seen>().hashes[name];
    const auto text = engine::ReadText(FullPath(name));
    if (text || engine::FileExists(FullPath("."))) hash = text ? Hash::getHashSha256(*text) : "";
    return hash;
}

// An entry is also younger than a file that isn't there.
bool IsEntryYounger(const std::string& name) {
    if (!Settings().Has(name)) return false;
    const std::string replaced = Settings().Text(ReplacesKey(name));
    return replaced.find(HashOfFile(name)) != replaced.npos;
}

bool WriteBoth(const std::string& name, const std::string& entry, const std::string& content) {
    std::string& hash = HashOfFile(name);
    const std::string written = Hash::getHashSha256(content);
    Settings().SetText(name, entry);
    Settings().SetText(ReplacesKey(name), hash == written ? "" : hash); // or it would seem younger for ever
    hash += " " + written;
    const bool isEntryWritten = Settings().Flush();
    return engine::ReplaceFile(FullPath(name), content, Before::Goes, Sum::Kept) && isEntryWritten;
}

std::optional<Bytes> ReadEntry(const std::string& name, const std::function<bool(const Bytes&)>& accepts) {
    if (!Settings().Has(name)) return {};
    const std::string text = Settings().Text(name);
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

bool Write(const std::string& name, const std::string& text) { return WriteBoth(name, text, text); }

bool Write(const std::string& name, const Bytes& bytes) {
    return WriteBoth(name, ToBase64(bytes), {bytes.begin(), bytes.end()});
}

std::optional<std::string> ReadText(const std::string& name) {
    const bool hasEntry = Settings().Has(name);
    if (hasEntry && (IsEntryYounger(name) || engine::IsDamaged(FullPath(name)))) return Settings().Text(name);
    if (auto text = engine::ReadText(FullPath(name))) {
        Settings().SetText(name, *text);
        return text;
    }
    return hasEntry ? std::optional(Settings().Text(name)) : std::nullopt;
}

std::optional<Bytes> Read(const std::string& name, const std::function<bool(const Bytes&)>& accepts) {
    if (IsEntryYounger(name))
        if (auto bytes = ReadEntry(name, accepts)) {
            // Or it would be lost with the settings.
            engine::ReplaceFile(FullPath(name), *bytes, Before::Goes, Sum::Kept);
            return bytes;
        }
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
