/*
 * Finds, reads and keeps the game's data files. Load looks among the loaded assets first;
 * otherwise FileOf picks a file and ReadAsset checks its type, fills a new object and calls its
 * Loaded. The AssetKind carries the functions for this, so the code here works on void pointers
 * and the templates in the header cast them back. Loaded assets belong to the current app, so
 * another app reads its own.
 */
#include "engine/assets.h"

#include <algorithm>
#include <filesystem>
#include <map>

#include "engine/app.h"
#include "engine/draw/pictures.h"
#include "engine/files.h"
#include "engine/json.h"
#include "engine/texts.h"

namespace fs = std::filesystem;

namespace engine {
namespace {

// The address of a kind stands for the type, as AssetKindOf keeps one object for each. The same
// path can thus be held both as text and as a record.
struct LoadedAssets {
    // By path and kind.
    std::map<std::pair<std::string, const AssetKind*>, std::shared_ptr<void>> all;
};

fs::path Folder() { return fs::path(App::Get().settings.assetsFolder) / "resources"; }

// The type that a record's file says in its first member; empty if it says none.
std::string SaidType(std::string_view content) {
    const auto take = [&](char wanted) {
        // At the end of the content find_first_not_of gives npos, which min turns into the
        // remaining length.
        content.remove_prefix(std::min(content.find_first_not_of(" \t\r\n"), content.size()));
        if (!content.starts_with(wanted)) return false;
        content.remove_prefix(1);
        return true;
    };
    const auto text = [&] {
        if (!take('"')) return std::string();
        // Ends at the next quote, whatever stands before it: escapes aren't understood in type
        // names.
        const size_t end = std::min(content.find('"'), content.size());
        std::string found(content.substr(0, end));
        content.remove_prefix(std::min(end + 1, content.size()));
        return found;
    };
    return take('{') && text() == "type" && take(':') ? text() : "";
}

// The file of that path without extension: a record's is JSON; for text and bytes any other goes first.
std::string FileOf(const std::string& path, const AssetKind& kind) {
    const fs::path asked = Folder() / path;
    const std::string record = asked.string() + ".json";
    std::error_code error;
    if (kind.type.empty()) {
        std::string first;
        for (const auto& entry : fs::directory_iterator(asked.parent_path(), error)) {
            const std::string file = entry.path().string();
            // A folder is listed in no certain order, so the smallest name wins: of b.txt and
            // b.csv, path b gives b.csv. The record is passed over here and serves if there is
            // nothing else.
            if (entry.path().stem() == asked.filename() && file != record && (first.empty() || file < first))
                first = file;
        }
        if (!first.empty()) return first;
    }
    return fs::is_regular_file(record, error) ? record : "";
}

} // namespace

std::string TypeOfAsset(const std::string& file) {
    std::optional<std::string> content = ReadText(file);
    return content ? SaidType(*content) : "";
}

bool ReadAssetRecord(const std::string& file, const std::string& content, void* record, const Type& type) {
    return ReadJson(content, record, type, file);
}

std::shared_ptr<void> ReadAsset(const std::string& file, const AssetKind& kind) {
    std::optional<std::string> content = ReadText(file);
    if (!content) {
        LogErrorOnce("Can't read {}", file);
        return nullptr;
    }
    // Checked before the object is made, as the members of another type could be read into it
    // without any complaint.
    if (!kind.type.empty() && SaidType(*content) != kind.type) {
        LogErrorOnce("{} is of type \"{}\", not {}", file, SaidType(*content), kind.type);
        return nullptr;
    }
    std::shared_ptr<void> asset = kind.make();
    if (!kind.read(file, *content, asset.get())) {
        LogErrorOnce("Damaged: {}", file);
        return nullptr;
    }
    // An exception from Loaded is reported, but the asset is still handed out.
    Guard(file.c_str(), [&] { kind.loaded(asset.get()); });
    return asset;
}

std::shared_ptr<void> Resources::Load(const std::string& path, const AssetKind& kind) {
    if (path.empty()) return nullptr;
    auto& all = App::Get().Own<LoadedAssets>().all;
    // One lookup by path and kind gives everybody the same object without touching the file again.
    if (auto known = all.find({path, &kind}); known != all.end()) return known->second;
    const std::string file = FileOf(path, kind);
    if (file.empty()) {
        LogErrorOnce("There is no asset {}{}", path, kind.type.empty() ? "" : " of type " + kind.type);
        return nullptr;
    }
    std::shared_ptr<void> asset = ReadAsset(file, kind);
    // Failures aren't kept: the next Load looks for the file again, though the error is logged
    // once.
    if (asset) all[{path, &kind}] = asset;
    return asset;
}

bool Resources::Save(const std::string& path, const AssetKind& kind, const void* asset, const Type& type) {
    const std::string record = WriteJson(asset, type, JsonStyle::Wide, EnumsAs::Names);
    // Cuts off the outer braces, so that the type can be put before the members. A record without
    // members gives an empty text, and then the comma is left out too.
    const std::string members = Trimmed(std::string_view(record).substr(1, record.size() - 2));
    // Writes the file alone; an object that Load has already handed out stays as it is.
    return ReplaceFile((Folder() / (path + ".json")).string(),
                       fmt::format("{{\n    \"type\": \"{}\"{}{}\n}}\n", kind.type,
                                   members.empty() ? "" : ",\n    ", members));
}

std::vector<std::string> Resources::PathsOf(const AssetKind& kind, const std::string& folder) {
    std::vector<std::string> paths;
    std::error_code error;
    for (const auto& entry : fs::recursive_directory_iterator(
             Folder() / folder, fs::directory_options::skip_permission_denied, error)) {
        const fs::path file = entry.path();
        if (file.extension() != ".json") continue;
        // The type is inside the file, so every JSON file below the folder is read for it.
        if (TypeOfAsset(file.string()) == kind.type)
            paths.push_back(file.lexically_relative(Folder()).replace_extension().string());
    }
    // The order of a directory listing isn't certain; sorted, LoadAll gives the same order
    // everywhere.
    std::ranges::sort(paths);
    return paths;
}

void DropUnusedAssets() {
    std::erase_if(App::Get().Own<LoadedAssets>().all, [](const auto& asset) {
        // A count of 1 means that this map is the last holder. Texts and bytes have an empty type;
        // a dropped one is read again when it is next asked for.
        return asset.first.second->type.empty() && asset.second.use_count() == 1;
    });
    DropDrawnPictures();
}

} // namespace engine
