#include "core/saving/zv_file_io.h"

#include "core/saving/base64.h"
#include "engine/app.h"
#include "engine/files.h"
#include "engine/settings_store.h"

namespace game::ZVFileIO {

using engine::Bytes;
using engine::Settings;

std::string FullPath(const std::string& name) { return engine::App::Get().settings.dataFolder + "/" + name; }

bool FileExists(const std::string& name) {
    return Settings().Has(name) || engine::FileExists(FullPath(name));
}

static bool WriteEntry(const std::string& name, const std::string& text) {
    Settings().SetText(name, text);
    return Settings().Flush();
}

bool Write(const std::string& name, const std::string& text) {
    bool isEntryWritten = WriteEntry(name, text);
    return engine::ReplaceFile(FullPath(name), text) && isEntryWritten;
}

bool Write(const std::string& name, const Bytes& bytes) {
    bool isEntryWritten = WriteEntry(name, ToBase64(bytes));
    return engine::ReplaceFile(FullPath(name), bytes) && isEntryWritten;
}

std::optional<std::string> ReadText(const std::string& name) {
    if (Settings().Has(name)) return Settings().Text(name);
    return engine::ReadText(FullPath(name));
}

std::optional<Bytes> Read(const std::string& name, const std::function<bool(const Bytes&)>& accepts) {
    if (Settings().Has(name)) {
        std::string text = Settings().Text(name);
        std::optional<Bytes> bytes = FromBase64(text);
        if (bytes && accepts(*bytes)) return bytes;
        engine::LogError("PROBLEM WITH LOADING {} {}", name,
                         bytes ? "the record is broken" : "the entry is no Base64");
        if (engine::KeepAside(FullPath(name), text)) {
            Settings().Delete(name);
            Settings().Flush();
        }
    }
    std::optional<Bytes> bytes = engine::ReadBytes(FullPath(name));
    if (!bytes || accepts(*bytes)) return bytes;
    engine::LogError("PROBLEM WITH LOADING {} the record in the file is broken", name);
    engine::SetAside(FullPath(name));
    return {};
}

} // namespace game::ZVFileIO
