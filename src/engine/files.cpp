#include "engine/files.h"

#include <algorithm>
#include <cerrno>
#include <charconv>
#include <cstring>
#include <fcntl.h>
#include <filesystem>
#include <sys/stat.h>
#include <unistd.h>
#include <vector>

#include "engine/hash.h"
#include "engine/lists.h"
#include "engine/log.h"

namespace engine {
namespace {

template <class Content>
std::optional<Content> ReadWhole(const std::string& path) {
    int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0) return {};
    Content content;
    struct stat about{};
    if (fstat(file, &about) == 0 && about.st_size > 0) content.resize(size_t(about.st_size));
    size_t have = 0;
    ssize_t got;
    while ((got = read(file, content.data() + have, content.size() - have)) != 0) {
        if (got < 0 && errno == EINTR) continue;
        if (got < 0) break;
        have += size_t(got);
    }
    close(file);
    if (got < 0) { // a folder, or a broken disk
        LogError("{} can't be read: {}", path, std::strerror(errno));
        return {};
    }
    content.resize(have);
    return content;
}

enum class Flush { No, Yes };

bool WriteWhole(const std::string& path, std::string_view content, Flush flush = Flush::Yes) {
    const int file = open(path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644);
    if (file < 0) return false;
    bool good = true;
    while (good && !content.empty()) {
        const ssize_t written = write(file, content.data(), content.size());
        if (written >= 0)
            content.remove_prefix(size_t(written));
        else
            good = errno == EINTR;
    }
    // Without this a power cut could leave the new name on an empty file.
    good = good && (flush == Flush::No || fsync(file) == 0);
    const int error = errno;
    good = close(file) == 0 && good;
    if (!good) errno = error;
    return good;
}

// What waits to be replaced together. In a note each stands as a line with its length, a digit (1 if the
// version before stays, and 2 more if it has a sum) and its name; then comes the content. The sum of it all
// ends the note as if it were one more file: so games that know no sums read it, too.
struct Waiting {
    std::string path, content;
    Before before;
    Sum sum;
};
std::vector<Waiting>* together = nullptr; // while a ReplaceTogether collects

void Add(std::vector<Waiting>& files, Waiting file) {
    std::erase_if(files, [&](const Waiting& older) { return older.path == file.path; });
    files.push_back(std::move(file));
}

struct Group {
    std::string note;
    std::vector<Waiting> files;
};
// The last note, until all its files are in place and it has gone: the disk may refuse that for a while. They
// count as written, so they are read from here. Other threads read no files that are ever in a note.
thread_local Group unfinished;
// What had no room waits together: a small file that finds some alone would be half of it.
thread_local Group postponed;

const Waiting* Find(const Group& group, const std::string& path) {
    return FindIn(group.files, path, &Waiting::path);
}

bool Remove(const std::string& path) {
    std::error_code error;
    std::filesystem::remove_all(path, error);
    return !error;
}

std::string SumOf(const std::string& path) { return path + ".sum"; }

// Before the file is replaced: the sum knows the version that is still there, too, in case the run ends now.
// Where it finds no room the old one goes, which would call the new file damaged. It needs no flush, as it
// proves itself: half a sum counts as none.
bool KeepSum(const std::string& path, std::string_view content) {
    std::string sums = Hash(content);
    if (auto old = ReadWhole<std::string>(path); old && !old->empty()) // empty is how files break
        sums += " " + Hash(*old);
    return WriteWhole(SumOf(path), sums + " " + Hash(sums), Flush::No) || Remove(SumOf(path));
}

std::string Beside(const std::string& path) { return path + ".new"; }

bool WriteBeside(const Waiting& file) {
    const auto& [path, content, before, sum] = file;
    // The sum first: what lies whole beside its place may be put there by the next run.
    if ((sum == Sum::None || KeepSum(path, content)) && WriteWhole(Beside(path), content)) return true;
    const int reason = errno;
    LogError("{} can't be written: {}", path, std::strerror(reason));
    Remove(Beside(path));
    errno = reason;
    return false;
}

bool PutInPlace(const Waiting& file) {
    const std::string& path = file.path;
    if (file.before == Before::Stays && FileExists(path)) {
        // As a second name for it the old version never leaves its place; some file systems can only rename.
        const std::string kept = PathBefore(path), next = kept + ".new";
        Remove(next);
        if (link(path.c_str(), next.c_str()) != 0 || rename(next.c_str(), kept.c_str()) != 0)
            rename(path.c_str(), kept.c_str());
    }
    if (rename(Beside(path).c_str(), path.c_str()) == 0) return true;
    LogError("{} can't be replaced: {}", path, std::strerror(errno));
    Remove(Beside(path));
    return false;
}

bool Replace(const Waiting& file) { return WriteBeside(file) && PutInPlace(file); }

// Names are kept without the folder, which may have moved by the next start.
std::string FolderOf(const std::string& path) { return path.substr(0, path.rfind('/') + 1); }

constexpr std::string_view NoteSum = "32 0 note.sum\n";

std::string ToNote(const std::vector<Waiting>& files, const std::string& folder) {
    std::string note;
    for (const Waiting& file : files) {
        std::string name = file.path.starts_with(folder) ? file.path.substr(folder.size()) : file.path;
        note += fmt::format("{} {} {}\n", file.content.size(),
                            (file.before == Before::Stays) + 2 * (file.sum == Sum::Kept), name);
        note += file.content;
    }
    return note + std::string(NoteSum) + Hash(note);
}

std::optional<std::vector<Waiting>> FromNote(std::string_view note, const std::string& folder) {
    std::vector<Waiting> files;
    if (size_t end = note.rfind(NoteSum); end != note.npos) {
        if (note.substr(end + NoteSum.size()) != Hash(note.substr(0, end))) return {};
        note = note.substr(0, end);
    }
    while (!note.empty()) {
        size_t length = 0, line = note.find('\n');
        const auto [end, error] = std::from_chars(note.data(), note.data() + note.size(), length);
        const size_t digit = size_t(end - note.data()) + 1, name = digit + 2;
        if (error != std::errc() || line == note.npos || name >= line || length > note.size() - line - 1)
            return {};
        const std::string path(note.substr(name, line - name));
        const int kept = note[digit] - '0';
        files.push_back({path.starts_with('/') ? path : folder + path,
                         std::string(note.substr(line + 1, length)), kept & 1 ? Before::Stays : Before::Goes,
                         kept & 2 ? Sum::Kept : Sum::None});
        note.remove_prefix(line + 1 + length);
    }
    return files;
}

bool WriteNote(const std::string& note, std::vector<Waiting> files) {
    if (!Replace({note, ToNote(files, FolderOf(note)), Before::Goes, Sum::None})) return false;
    unfinished = {note, std::move(files)};
    return true;
}

// What a killed run has written beside needs no more room.
bool BringIntoPlace(const Waiting& file) {
    const auto isIn = [&](const std::string& path) { return ReadWhole<std::string>(path) == file.content; };
    if (isIn(Beside(file.path))) return PutInPlace(file);
    return isIn(file.path) || Replace(file);
}

// True if no note is left.
bool Finish() {
    if (unfinished.note.empty()) return true;
    bool good = true;
    for (const Waiting& file : unfinished.files) good = BringIntoPlace(file) && good;
    if (!good || !Remove(unfinished.note)) return false;
    unfinished = {};
    return true;
}

// As long as there is a note, it would undo at the next start whatever has replaced its files since.
bool JoinNote(const std::vector<Waiting>& files) {
    std::vector<Waiting> all = unfinished.files;
    for (const Waiting& file : files) Add(all, file);
    return WriteNote(unfinished.note, std::move(all));
}

// The largest comes first: what has room for it has room for the others, so they stay together.
bool ReplaceOneByOne(std::vector<Waiting> files) {
    std::ranges::sort(files, std::greater(), [](const Waiting& file) { return file.content.size(); });
    return std::ranges::all_of(files, Replace);
}

// All that needs space comes first: from the note on, names only change.
bool ReplaceAll(const std::string& note, const std::vector<Waiting>& files, NoRoom noRoom) {
    if (std::ranges::all_of(files, WriteBeside) && WriteNote(note, files)) {
        Finish();
        return true;
    }
    // A disk that refuses something for another reason may take the next file: half of them would be there.
    const bool isFull = errno == ENOSPC || errno == EDQUOT || errno == EFBIG;
    for (const Waiting& file : files) Remove(Beside(file.path));
    return isFull && noRoom == NoRoom::OneByOne && ReplaceOneByOne(files);
}

std::string FreeNameAside(const std::string& path) {
    for (int number = 1;; number++)
        if (std::string name = fmt::format("{}.unreadable-{}", path, number); !FileExists(name)) return name;
}

} // namespace

std::optional<std::string> ReadText(const std::string& path) {
    const Waiting* waiting = Find(unfinished, path);
    return waiting ? waiting->content : ReadWhole<std::string>(path);
}

std::optional<Bytes> ReadBytes(const std::string& path) {
    const Waiting* waiting = Find(unfinished, path);
    return waiting ? Bytes(waiting->content.begin(), waiting->content.end()) : ReadWhole<Bytes>(path);
}

bool FileExists(const std::string& path) { return access(path.c_str(), F_OK) == 0; }

std::string PathBefore(const std::string& path) { return path + ".before"; }

bool IsDamaged(const std::string& path) {
    if (Find(unfinished, path)) return false;
    const auto sum = ReadText(SumOf(path)), content = ReadText(path);
    if (!sum || !content) return false;
    const size_t known = sum->rfind(' ');
    const bool isSumWhole = known != sum->npos && Hash(sum->substr(0, known)) == sum->substr(known + 1);
    if (!isSumWhole || sum->find(Hash(*content)) != sum->npos) return false;
    // The version before is the older one that the sum knows, or a game without sums has saved since.
    const auto before = ReadText(PathBefore(path));
    return !before || sum->find(Hash(*before), 1) != sum->npos;
}

bool ReplaceFile(const std::string& path, std::string_view content, Before before, Sum sum) {
    Waiting file{path, std::string(content), before, sum};
    if (together) {
        Add(*together, std::move(file));
        return true;
    }
    if (Find(postponed, path))
        return ReplaceTogether(postponed.note, [&] { ReplaceFile(path, content, before, sum); });
    if (Finish() || !Find(unfinished, path)) return Replace(file);
    return JoinNote({file});
}

bool ReplaceFile(const std::string& path, const Bytes& content, Before before, Sum sum) {
    return ReplaceFile(path, std::string_view(reinterpret_cast<const char*>(content.data()), content.size()),
                       before, sum);
}

bool ReplaceTogether(const std::string& note, const std::function<void()>& write, NoRoom noRoom) {
    if (together) {
        write();
        return true;
    }
    std::vector<Waiting> files = postponed.files;
    {
        struct Collecting {
            explicit Collecting(std::vector<Waiting>& files) { together = &files; }
            ~Collecting() { together = nullptr; }
        } collecting(files);
        write();
    }
    const bool isKept = Finish() ? ReplaceAll(note, files, noRoom) : JoinNote(files);
    if (isKept)
        postponed = {};
    else if (noRoom == NoRoom::OneByOne)
        postponed = {note, std::move(files)};
    return isKept;
}

void FinishReplacing(const std::string& note) {
    unfinished = postponed = {};
    const std::optional<std::string> text = ReadText(note);
    auto files = text ? FromNote(*text, FolderOf(note)) : std::nullopt;
    if (!files) return SetAside(note);
    unfinished = {note, std::move(*files)};
    // Older games wrote a sum only as they put its file in place.
    for (const Waiting& file : unfinished.files)
        if (file.sum == Sum::Kept && FileExists(Beside(file.path))) KeepSum(file.path, file.content);
    Finish();
}

bool DeleteFile(const std::string& path) { return unlink(path.c_str()) == 0; }

void SetAside(const std::string& path) {
    if (!FileExists(path)) return;
    const std::string name = FreeNameAside(path);
    const char* reason = IsDamaged(path) ? "isn't what was saved" : "can't be read";
    if (rename(path.c_str(), name.c_str()) == 0)
        LogWarning("{} {}; it is kept as {}", path, reason, name);
    else
        LogError("{} can't be set aside: {}", path, std::strerror(errno));
}

bool KeepAside(const std::string& path, std::string_view content) {
    const std::string name = FreeNameAside(path);
    if (!ReplaceFile(name, content)) return false;
    LogWarning("What was kept for {} can't be read; it is now in {}", path, name);
    return true;
}

} // namespace engine
