/*
 * Opens bundles of game content from a folder, from an archive in memory or from the web. An
 * archive is first unpacked to a folder below the data folder, so a Bundle always stands over a
 * plain folder, and its constructor makes the pictures, meshes and scenes there known to the app.
 * Kinds have to be registered before a bundle with scenes is opened, since its scene files are
 * matched to their recipes right then. Downloads move on in Phase::Answers, which also unpacks
 * them.
 */
#include "engine/bundle.h"

#include <algorithm>
#include <archive.h>
#include <archive_entry.h>
#include <filesystem>
#include <locale.h>
#include <map>

#include "engine/app.h"
#include "engine/draw/mesh_files.h"
#include "engine/draw/pictures.h"
#include "engine/files.h"
#include "engine/hash.h"
#include "engine/lists.h"
#include "engine/system/web.h"

namespace fs = std::filesystem;

namespace engine {
namespace {

constexpr size_t LargestDownload = 200 << 20, LargestUnpacked = 500 << 20, MostFiles = 2000;

struct Kinds {
    struct Kind {
        const AssetKind* data;
        std::function<Ref<Component>(Builder&, const void*)> recipe;
    };
    std::map<std::string, Kind> all;
};

std::string KeptFolder(const std::string& key) { return App::Get().settings.dataFolder + "/bundles/" + key; }

// An archive may come from outside: nothing of it may land outside the folder.
bool StaysInside(const fs::path& path) {
    // An absolute path has to be refused too, since folder / name would then drop the folder and
    // take the name alone.
    return !path.empty() && path.is_relative() && !Contains(path, "..");
}

// While it lives, the library that reads archives knows the letters of all languages in the names of files.
struct AllLetters {
    // The order counts: the new locale is made first, then set for this thread while the former
    // one is remembered. If newlocale fails, uselocale gets null, changes nothing and just returns
    // the current one.
    const locale_t all = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr), before = uselocale(all);

    ~AllLetters() {
        // Back to the former locale first: one that is still in use must not be freed.
        uselocale(before);
        if (all) freelocale(all);
    }
};

std::string UnpackInto(const std::string& content, const fs::path& folder) {
    const std::unique_ptr<archive, decltype(&archive_read_free)> from(archive_read_new(), archive_read_free);
    archive_read_support_format_zip(from.get());
    archive_read_support_format_tar(from.get());
    // Not all: for some the library would start a program of this machine.
    archive_read_support_filter_gzip(from.get());
    archive_read_support_filter_xz(from.get());
    if (archive_read_open_memory(from.get(), content.data(), content.size()) != ARCHIVE_OK)
        return "not an archive";
    const AllLetters letters;
    size_t total = 0, files = 0;
    archive_entry* entry;
    int result;
    while ((result = archive_read_next_header(from.get(), &entry)) == ARCHIVE_OK) {
        files++;
        if (files > MostFiles) return "too many files";
        // Folders and symbolic links are passed over: parent folders are made below as files need
        // them, and an empty folder is lost.
        if (archive_entry_filetype(entry) != AE_IFREG) continue;
        const char* name = archive_entry_pathname(entry);
        if (!name || !StaysInside(name)) return "a file leads outside";
        std::string file;
        char part[1 << 16];
        la_ssize_t size;
        while ((size = archive_read_data(from.get(), part, sizeof part)) > 0) {
            // Counted over all files and before the part is kept, so an archive that swells is
            // stopped at most 65,536 bytes past the limit.
            total += size_t(size);
            if (total > LargestUnpacked) return "too large";
            file.append(part, size_t(size));
        }
        if (size < 0) return "damaged";
        std::error_code error;
        fs::create_directories((folder / name).parent_path(), error);
        if (!ReplaceFile((folder / name).string(), file)) return "no space";
    }
    return result == ARCHIVE_EOF ? "" : "damaged";
}

// The folder appears whole or not at all. The reason if it doesn't.
std::string Unpack(const std::string& content, const std::string& folder) {
    // A sibling of the final folder, so that a rename is enough to put it in place. What an
    // interrupted run left there is cleared first.
    const fs::path beside = folder + ".new";
    std::error_code error;
    fs::remove_all(beside, error);
    fs::create_directories(beside, error);
    std::string reason = UnpackInto(content, beside);
    if (reason.empty()) {
        fs::rename(beside, folder, error);
        if (error) reason = error.message();
    }
    fs::remove_all(beside, error);
    return reason;
}

std::shared_ptr<Bundle> LoadArchive(const std::string& content, const std::string& name) {
    // Named by the content, so the same archive under another name finds its folder already
    // unpacked.
    const std::string folder = KeptFolder(Hash(content));
    if (!fs::is_directory(folder))
        if (std::string reason = Unpack(content, folder); !reason.empty()) {
            LogError("{}: {}", name, reason);
            return nullptr;
        }
    return std::make_shared<Bundle>(folder);
}

// The downloads under way. Each is held weakly: once the caller lets go of its BundleDownload, the
// next Step drops the entry and its hold on the request.
class Downloads {
public:
    Downloads() {
        App::Get().OnPhase(Phase::Answers, [this] { Step(); });
    }

    void Start(std::weak_ptr<BundleDownload> download, const std::string& address, std::string folder) {
        // Even a kept bundle waits for the next Step, so isDone is still false when DownloadBundle
        // returns.
        const bool isKept = fs::is_directory(folder);
        waiting.push_back({std::move(download), isKept ? nullptr : FetchFromWeb(address, LargestDownload),
                           std::move(folder)});
    }

private:
    struct Waiting {
        std::weak_ptr<BundleDownload> download;
        std::shared_ptr<WebRequest> request; // null: it was kept from an earlier time
        std::string folder;
    };

    void Step() {
        for (const Waiting& each : waiting) Follow(each);
        std::erase_if(waiting, [](const Waiting& each) {
            const auto download = each.download.lock();
            return !download || download->isDone;
        });
    }

    static void Follow(const Waiting& from) {
        const auto download = from.download.lock();
        if (!download) return;
        if (from.request) download->progress = from.request->progress;
        if (!from.request || from.request->isDone) End(*download, from);
    }

    // Runs once for each download, as Step removes it right after. On failure the bundle stays
    // null and progress stands where the request left it.
    static void End(BundleDownload& download, const Waiting& from) {
        if (from.request) {
            download.error = from.request->error;
            if (download.error.empty()) download.error = Unpack(from.request->content, from.folder);
        }
        if (download.error.empty()) {
            download.bundle = std::make_shared<Bundle>(from.folder);
            download.progress = 1;
        }
        download.isDone = true;
    }

    std::vector<Waiting> waiting;
};

} // namespace

void RegisterKind(const AssetKind& kind, std::function<Ref<Component>(Builder&, const void*)> recipe) {
    // Only the address of the kind is kept, so it must outlive its entry here. A second recipe for
    // the same type replaces the first.
    App::Get().Own<Kinds>().all[kind.type] = {&kind, std::move(recipe)};
}

std::shared_ptr<Bundle> Bundle::Load(const std::string& name) {
    const fs::path path = fs::path(App::Get().settings.assetsFolder) / "streaming" / name;
    std::error_code error;
    // An empty name would otherwise take the whole streaming folder for one bundle. For "winter"
    // the order is the folder winter, then the files winter, winter.zip and winter.tar.
    if (!name.empty() && fs::is_directory(path, error)) return std::make_shared<Bundle>(path.string());
    for (const char* extension : {"", ".zip", ".tar"})
        if (std::string file = path.string() + extension; fs::is_regular_file(file, error))
            return LoadArchive(ReadText(file).value_or(""), file);
    LogErrorOnce("There is no bundle {}", name);
    return nullptr;
}

std::shared_ptr<Bundle> ToAssetBundle(const std::string& archive) {
    return archive.empty() ? nullptr : LoadArchive(archive, "A bundle");
}

void KeepBundle(const std::string& name) {
    struct Kept {
        std::vector<std::shared_ptr<Bundle>> bundles;
    };
    App::Get().Own<Kept>().bundles.push_back(Bundle::Load(name));
}

Bundle::Bundle(std::string f) : folder(std::move(f)) {
    std::error_code error;
    if (fs::is_directory(folder + "/pictures", error)) AddPictureFolder(folder + "/pictures");
    if (fs::is_directory(folder + "/meshes", error)) AddMeshFolder(folder + "/meshes");
    for (const auto& entry : fs::directory_iterator(fs::path(folder) / "scenes", error))
        if (entry.path().extension() == ".json")
            scenePaths.push_back("scenes/" + entry.path().filename().string());
    // A directory is listed in no particular order; sorting makes the scenes register alike on
    // every device.
    std::ranges::sort(scenePaths);
    for (const std::string& path : scenePaths) {
        std::string name = fs::path(path).stem().string();
        if (App::Get().scenes.Knows(name)) {
            LogError("{} brings a scene that exists already: {}", folder, name);
            continue;
        }
        // The capture runs ObjectOfKind now, so the scene's data is read when the bundle opens. If
        // that fails the name is registered all the same, but builds nothing.
        App::Get().scenes.Register(name, [scene = ObjectOfKind("scenes/" + name)](Builder& build) {
            if (scene) scene.Build(build);
        });
        // Holds just the names registered here, so Unload can't forget a scene that came from
        // elsewhere. scenePaths lists the refused ones too.
        sceneNames.push_back(name);
    }
}

Bundle::~Bundle() {
    if (isLoaded && App::Exists()) Unload(false);
}

void Bundle::Unload(bool withObjects) {
    // The list is emptied on the way, so Unload(true) may follow an earlier Unload(false) without
    // forgetting a name twice.
    for (const std::string& name : std::exchange(sceneNames, {})) App::Get().scenes.Forget(name);
    isLoaded = false;
    if (!withObjects) return;
    *hasObjects = false;
    RemovePictureFolder(folder + "/pictures");
    RemoveMeshFolder(folder + "/meshes");
    DropUnusedAssets();
}

Template<Component> Bundle::ObjectOfKind(const std::string& path) const {
    std::string file = folder + "/" + path + ".json";
    // An unloaded bundle doesn't look at the file: the type stays empty and is looked up like any
    // other.
    std::string type = isLoaded ? TypeOfAsset(file) : "";
    const auto& kinds = App::Get().Own<Kinds>().all;
    const auto kind = kinds.find(type);
    if (kind == kinds.end()) {
        LogErrorOnce("{} holds no object that the game knows: \"{}\"", file, type);
        return {};
    }
    const std::shared_ptr<void> data = ReadAsset(file, *kind->second.data);
    if (!data) return {};
    // The template holds the data, the recipe and the shared flag, but not the Bundle, so it goes
    // on working after the Bundle is gone until Unload(true) clears the flag.
    return Template<Component>(
        path, [data, recipe = kind->second.recipe, exists = hasObjects](Builder& build) -> Ref<Component> {
            if (*exists) return recipe(build, data.get());
            LogError("An object was unloaded with its bundle");
            return {};
        });
}

std::shared_ptr<BundleDownload> DownloadBundle(const std::string& address, int version) {
    auto download = std::make_shared<BundleDownload>();
    App::Get().Own<Downloads>().Start(download, address,
                                      KeptFolder(Hash(fmt::format("{} {}", address, version))));
    return download;
}

} // namespace engine
