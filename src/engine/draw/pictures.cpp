#include "engine/draw/pictures.h"

#include <cmath>
#include <deque>
#include <filesystem>
#include <future>
#include <optional>
#include <unordered_map>

#include "engine/app.h"
#include "engine/draw/atlas.h"
#include "engine/draw/picture_files.h"
#include "engine/draw/screen.h"
#include "engine/files.h"
#include "engine/json.h"
#ifdef __GLIBC__
#include <malloc.h>
#endif

namespace engine {
namespace {

struct Picture {
    Sprite sprite;
    std::string path;  // none: it is missing
    float growth = 32; // times its own size, that it is drawn at most
    bool IsPainted() const { return path.ends_with(".png"); }
    // Has a texture of its own where it is seen in full.
    bool IsLarge() const { return std::max(sprite.size.x, sprite.size.y) > 800 && sprite.border == Border(); }
    struct Drawn {
        int width;
        Region region;
    };
    std::vector<Drawn> drawn; // in the atlas
    TexturePtr repeating, ending;
    std::future<Pixels> coming; // for a texture of its own, made beside the game
    std::optional<std::vector<Polygon>> outline;
};

struct Pictures {
    Pictures() {
#ifdef __GLIBC__
        // What a picture takes goes back to the system with it. Left alone, this allocator soon puts them
        // among all else, and the holes that they leave grow to 200 MB.
        mallopt(M_MMAP_THRESHOLD, 1 << 20);
#endif
    }

    std::deque<Picture> pictures;                // sprites never move
    std::unordered_map<std::string, int> byName; // as the folders are now
    std::unordered_map<std::string, int> byPath;
    std::unordered_map<std::string, Json> tables; // of painted pictures, by folder
    std::weak_ptr<void> mayComeLate;
    long appearingFrame = 0;   // the last in which pictures were drawn for what appears
    float appearingPixels = 0; // of those that were drawn in it
    std::vector<std::string> folders{App::Get().settings.assetsFolder + "/pictures",
                                     App::Get().settings.assetsFolder + "/painted"};
};
Pictures& All() { return App::Get().Own<Pictures>(); }

std::string PathOf(std::string_view name) {
    const auto& folders = All().folders;
    for (auto folder = folders.rbegin(); folder != folders.rend(); folder++) {
        for (const char* extension : {".svg", ".png"}) {
            std::string path = *folder + "/" + std::string(name) + extension;
            std::error_code error;
            if (std::filesystem::is_regular_file(path, error)) return path;
        }
    }
    return {};
}

// What the table beside a painted picture says of it.
Json PaintedRow(const std::filesystem::path& path) {
    const auto [table, isNew] = All().tables.try_emplace(path.parent_path());
    if (isNew) table->second = Json::Parse(ReadText(path.parent_path() / "painted.json").value_or("{}"));
    return table->second[path.stem().string()];
}

Vec2 Pair(const Json& list, Vec2 otherwise) {
    return {list[0].Number(otherwise.x), list[1].Number(otherwise.y)};
}

bool ReadPaintedRow(const Json& row, Sprite& sprite) {
    const auto border = [&](int side) { return float(row["border"][side].Number()); };
    sprite.size = Pair(row["size"], {0, 0});
    sprite.pivot = Pair(row["pivot"], sprite.pivot);
    sprite.border = {border(0), border(1), border(2), border(3)};
    sprite.pixelsPerUnit = float(row["pixelsPerUnit"].Number(sprite.pixelsPerUnit));
    return sprite.size.x > 0 && sprite.size.y > 0 && sprite.pixelsPerUnit > 0;
}

bool ReadSettings(const std::string& path, Picture& picture) {
    if (path.ends_with(".png")) return ReadPaintedRow(PaintedRow(path), picture.sprite);
    return ReadSvgHead(ReadText(path).value_or(""), picture.sprite, picture.growth);
}

// Nobody can overlook it.
Pixels Placeholder(int width, int height) {
    Pixels p(width, height);
    const int field = std::max(4, std::min(width, height) / 4);
    for (int y = 0; y < height; y++)
        for (int x = 0; x < width; x++)
            p.At(x, y) = (x / field + y / field) % 2 ? Color32(255, 0, 220) : Color32(40, 40, 40);
    return p;
}

// Is called in other threads too.
Pixels ReadFile(const std::string& path, int width, int height) {
    return path.ends_with(".png") ? ReadPng(path) : DrawSvg(ReadText(path).value_or(""), width, height);
}

// Of large painted ones there is a copy beside them, a quarter as wide and high.
Pixels ReadSmall(const Picture& picture, int width) {
    if (!picture.IsPainted() || float(width) * 4 > picture.sprite.size.x) return {};
    const std::filesystem::path path = picture.path;
    return ReadPng(path.parent_path() / "small" / path.filename());
}

Pixels DrawFile(const Picture& picture, int width, int height) {
    if (picture.path.empty()) return Placeholder(width, height);
    Pixels pixels = ReadSmall(picture, width);
    if (pixels.data.empty()) pixels = ReadFile(picture.path, width, height);
    if (pixels.data.empty()) {
        LogErrorOnce("The picture is damaged: {}", picture.path);
        return Placeholder(width, height);
    }
    if (pixels.width != width || pixels.height != height) return Resized(pixels, width, height);
    return pixels;
}

int Side(float length, float scale) { return std::clamp(int(std::lround(length * scale)), 1, 4096); }

Pixels DrawScaled(const Picture& picture, float scale) {
    return DrawFile(picture, Side(picture.sprite.size.x, scale), Side(picture.sprite.size.y, scale));
}

// Pixels of the screen for one of the reference picture.
float ScreenScale() { return float(Screen::Get().height) / 1080; }

Picture& PictureOf(const Sprite& sprite) { return All().pictures[sprite.picture]; }

// The scale at which its own texture is drawn.
float OwnScale(const Picture& picture) {
    if (picture.IsPainted()) return 1;
    return picture.IsLarge() ? ScreenScale() : std::max(1.0f, ScreenScale());
}

enum class Edges { End, Repeat };

TexturePtr OwnTexture(Picture& picture, Edges edges = Edges::End) {
    TexturePtr& texture = edges == Edges::Repeat ? picture.repeating : picture.ending;
    if (!texture) {
        Pixels pixels = picture.coming.valid() ? picture.coming.get() : Pixels();
        if (pixels.data.empty()) pixels = DrawScaled(picture, OwnScale(picture));
        texture = std::make_shared<Texture>(std::move(pixels));
        texture->repeat = edges == Edges::Repeat;
    }
    return texture;
}

void BeginToMake(Picture& picture) {
    if (picture.ending || picture.coming.valid() || !(picture.IsPainted() || picture.IsLarge())) return;
    const float scale = OwnScale(picture);
    picture.coming = std::async(std::launch::async, ReadFile, picture.path,
                                Side(picture.sprite.size.x, scale), Side(picture.sprite.size.y, scale));
}

// Its own texture, or none while that is being made beside the game. On a set clock it is waited for: a run
// doesn't depend on how quick a thread is.
Region Whole(Picture& picture, bool isAppearing) {
    if ((isAppearing || !All().mayComeLate.expired()) && !picture.ending) {
        BeginToMake(picture);
        const bool waits = App::Get().clock.fixedDeltaTime.has_value();
        if (!waits && picture.coming.wait_for(std::chrono::seconds(0)) != std::future_status::ready)
            return {};
    }
    return {OwnTexture(picture).get()};
}

// The scale at which a picture is drawn into the atlas, where one of its pixels covers so many of the screen.
// It goes in steps of two, so that a growing picture isn't drawn anew for each frame. Most stand at 1, and a
// little growth beyond a step is not worth four times the pixels. A border has to end between two pixels, or
// it would smear into the stretched middle.
float AtlasScale(const Picture& picture, float pixels) {
    constexpr float spare = 1.19f, most = 2048;
    const Sprite& sprite = picture.sprite;
    const float natural = sprite.border == Border() ? ScreenScale() : 1, wanted = pixels / spare;
    float scale = natural;
    while (scale < wanted && scale < natural * picture.growth) scale *= 2;
    while (scale / 2 >= wanted && scale > natural / 16) scale /= 2;
    while (scale > natural && std::max(sprite.size.x, sprite.size.y) * scale > most) scale /= 2;
    return scale;
}

// Counts a picture of what appears for this frame, unless that has had enough: then it is left to the next.
bool BookForThisFrame(float pixels) {
    Pictures& all = All();
    const long frame = App::Get().clock.frame;
    if (std::exchange(all.appearingFrame, frame) != frame) all.appearingPixels = 0;
    constexpr float enough = 150'000;
    if (all.appearingPixels > enough) return false;
    all.appearingPixels += pixels;
    return true;
}

void AddPicture(std::string_view name, std::string path) {
    auto& pictures = All().pictures;
    Picture& picture = pictures.emplace_back();
    picture.sprite.name = name;
    picture.sprite.picture = int(pictures.size()) - 1;
    if (path.empty()) {
        LogErrorOnce("There is no picture called {}", name);
    } else if (!ReadSettings(path, picture)) {
        LogErrorOnce("The picture is damaged: {}", path);
        path.clear();
    }
    if (path.empty()) picture.sprite.size = {100, 100};
    picture.path = std::move(path);
}

} // namespace

const Sprite* GetSprite(std::string_view name) {
    if (name.empty()) return nullptr;
    Pictures& all = All();
    const auto [known, isNewName] = all.byName.try_emplace(std::string(name), 0);
    if (isNewName) {
        const std::string path = PathOf(name);
        const auto [file, isNewFile] =
            all.byPath.try_emplace(path.empty() ? "missing " + known->first : path, int(all.pictures.size()));
        known->second = file->second;
        if (isNewFile) AddPicture(name, path);
    }
    return &all.pictures[known->second].sprite;
}

bool HasSprite(std::string_view name) { return !name.empty() && !PathOf(name).empty(); }

std::optional<InPainting> PlaceInPainting(std::string_view name) {
    const std::string path = name.empty() ? "" : PathOf(name);
    if (!path.ends_with(".png")) return {};
    const Json row = PaintedRow(path), icon = row["icon"];
    if (!row["at"]) return {};
    return InPainting{.at = Pair(row["at"], {0, 0}),
                      .order = int(row["order"].Number()),
                      .icon = icon ? std::optional(Pair(icon, {0, 0})) : std::nullopt};
}

TexturePtr GetTexture(std::string_view name) {
    const Sprite* sprite = GetSprite(name);
    return sprite ? OwnTexture(PictureOf(*sprite), Edges::Repeat) : nullptr;
}

TexturePtr TextureOf(const Sprite* sprite) {
    if (!sprite) return nullptr;
    return sprite->picture < 0 ? sprite->texture : OwnTexture(PictureOf(*sprite));
}

const std::vector<Polygon>& OutlineOf(const Sprite* sprite) {
    static const std::vector<Polygon> none;
    if (!sprite || sprite->picture < 0) return none;
    Picture& picture = PictureOf(*sprite);
    if (!picture.outline) {
        // A coarse picture is enough for touches.
        const float scale = std::min(1.0f, 128 / std::max(sprite->size.x, sprite->size.y));
        const Pixels pixels = DrawScaled(picture, scale);
        picture.outline = TraceOutline(pixels);
        const Rect bounds = sprite->Bounds();
        for (Polygon& polygon : *picture.outline)
            for (Vec2& p : polygon) p = bounds.Min() + p / Vec2(pixels.width, pixels.height) * bounds.Size();
    }
    return *picture.outline;
}

std::shared_ptr<Sprite> SpriteFromTexture(TexturePtr texture, float pixelsPerUnit) {
    auto sprite = std::make_shared<Sprite>();
    sprite->size = Vec2(texture->width, texture->height);
    sprite->pixelsPerUnit = pixelsPerUnit;
    sprite->texture = std::move(texture);
    return sprite;
}

Pixels DrawPicture(std::string_view name, float scale) {
    const Sprite* sprite = GetSprite(name);
    return sprite ? DrawScaled(PictureOf(*sprite), scale) : Pixels();
}

void ReadAhead(const Sprite* sprite) {
    if (sprite && sprite->picture >= 0) BeginToMake(PictureOf(*sprite));
}

void DropReadAhead() {
    for (Picture& picture : All().pictures) picture.coming = {};
}

std::shared_ptr<void> LetPicturesComeLate() {
    if (auto kept = All().mayComeLate.lock()) return kept;
    const std::shared_ptr<void> made = std::make_shared<char>();
    All().mayComeLate = made;
    return made;
}

void DropDrawnPictures() {
    DropReadAhead();
    for (Picture& picture : All().pictures) {
        picture.drawn.clear();
        if (picture.repeating.use_count() == 1) picture.repeating = nullptr;
        if (picture.ending.use_count() == 1) picture.ending = nullptr;
    }
    App::Get().Own<Atlas>().Clear();
}

void AddPictureFolder(std::string_view folder) {
    All().folders.emplace_back(folder);
    All().byName.clear();
}

void RemovePictureFolder(std::string_view folder) {
    std::erase(All().folders, folder);
    All().byName.clear();
}

Region DrawList::Find(const Sprite& sprite, float scale, const Material* material) {
    if (sprite.picture < 0) return {sprite.texture.get()};
    Picture& picture = PictureOf(sprite);
    if (material && (material->tiling != Vec2(1) || material->offset != Vec2(0)))
        return {OwnTexture(picture, Edges::Repeat).get()};
    if (material && material->shader->wholeTexture) return {OwnTexture(picture).get()};

    // A painted picture is shown as it is. Where it is seen much smaller, as on a button, a small copy will
    // do, unless the large one is there already.
    const float pixels = scale * PixelsPerUnit(); // of the screen, for one of the picture
    const auto whole = [&] {
        const Region region = Whole(picture, isAppearing);
        hasGaps |= !region.texture;
        return region;
    };
    if (picture.IsPainted() && (pixels >= 0.5f || picture.ending)) return whole();

    const float size = AtlasScale(picture, pixels);
    if (picture.IsLarge() && size == ScreenScale()) return whole();
    const int width = std::max(1, int(std::lround(sprite.size.x * size)));
    for (const Picture::Drawn& d : picture.drawn)
        if (d.width == width) return d.region;
    if (isAppearing && !BookForThisFrame(sprite.size.x * sprite.size.y * size * size)) {
        hasGaps = true;
        return {};
    }
    Region region = App::Get().Own<Atlas>().Add(DrawScaled(picture, size));
    picture.drawn.push_back({width, region});
    return region;
}

} // namespace engine
