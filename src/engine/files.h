#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/bytes.h"

// Whole files, none of which is ever seen half written.
namespace engine {

std::optional<std::string> ReadText(const std::string& path); // none if it can't be read
std::optional<Bytes> ReadBytes(const std::string& path);
bool FileExists(const std::string& path);

// What becomes of the version before.
enum class Before {
    Goes,
    Stays // as PathBefore, for readers that find the file itself broken
};
std::string PathBefore(const std::string& path);

// Whether a sum of the content is kept beside it, for what would be read even if it were damaged.
enum class Sum { None, Kept };
// True if there is a sum and the file isn't what was written there. Whoever puts one back by hand deletes its
// sum, the file PATH.sum.
bool IsDamaged(const std::string& path);

// Makes or replaces a file. It is written beside and put in place when it is safe on the disk: whatever
// happens, one of the two versions is there whole. Failures are logged and answered with false.
bool ReplaceFile(const std::string& path, std::string_view content, Before = Before::Goes, Sum = Sum::None);
bool ReplaceFile(const std::string& path, const Bytes& content, Before = Before::Goes, Sum = Sum::None);

// What becomes of several files when the disk has no room for all of them beside the old ones. If the largest
// finds none alone either, or the disk fails, all wait for a write of any of them, or of several together.
enum class NoRoom { OneByOne, Nothing };

// Several files as one: a run killed at any moment leaves all that `write` replaces, or none of it.
// Everything is first written to the file `note`, then put in place, then `note` goes. False if something
// isn't on the disk. Within `write` the old versions are still read. One inside another belongs to the outer
// one. What the disk won't put in place counts as replaced all the same: it stays in `note`, is read from
// there, and is tried again with whatever is written next.
bool ReplaceTogether(const std::string& note, const std::function<void()>& write, NoRoom = NoRoom::OneByOne);
// Puts in place what a killed run left in `note`. To be called before any of those files is read.
void FinishReplacing(const std::string& note);

bool DeleteFile(const std::string& path); // true if there was one

// For what can't be read: it moves, or is written, to a new name beside `path`, so that whatever takes its
// place destroys nothing. Failures are logged.
void SetAside(const std::string& path);
bool KeepAside(const std::string& path, std::string_view content);

} // namespace engine
