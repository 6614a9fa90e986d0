/*
 * Writes each report as one JSON object on a line of its own, appended to a file in the data
 * folder. Event, Property and Line each build the members of the object as text, and Write adds
 * the time and the braces. The file is opened and closed again for each line, so nothing stays
 * open between reports.
 */
#include "services/reports/event_file.h"

#include <cstdio>
#include <fstream>

#include "core/basics/date_time.h"
#include "core/texts/zv_format.h"
#include "engine/app.h"
#include "engine/files.h"
#include "engine/json.h"

namespace game {
namespace {

// 4 × 1,048,576 = 4,194,304 bytes. It is compared after a line is written, so a file can exceed it
// by that last line.
constexpr std::streamoff MostBytes = 4 << 20;

// A member of a JSON object: "name":value.
template <class T>
std::string Member(const std::string& name, const T& value) {
    return engine::ToJson(name) + ":" + engine::ToJson(value);
}

} // namespace

OutsideListeners& OutsideListeners::Get() { return engine::App::Get().Own<OutsideListeners>(); }

void EventFile::Event(const std::string& event, const EventParameters& parameters) {
    if (parameters.empty()) return Write(Member("event", event));
    std::vector<std::string> members;
    // The visit picks Member for the type held, so a text is written as a JSON string and a double
    // as a number. Order is kept, and a key given twice is written twice.
    for (const auto& [key, value] : parameters)
        members.push_back(std::visit([&](const auto& v) { return Member(key, v); }, value));
    Write(Member("event", event) + ",\"parameters\":{" + ZVFormat::Implode(members, ",") + "}");
}

void EventFile::Property(const std::string& property, const std::string& value) {
    Write(Member("property", property) + "," + Member("value", value));
}

void EventFile::Line(const std::string& text) { Write(Member("line", text)); }

// `members` must already be JSON without the outer braces, such as "event":"level_start".
void EventFile::Write(const std::string& members) {
    const engine::App& app = engine::App::Get();
    const std::string time = DateTime{app.clock.UtcTicks()}.Text();
    const std::string path = app.settings.dataFolder + "/" + name;
    std::ofstream file(path, std::ios::app);
    file << "{" << Member("time", time) << "," << members << "}\n";
    // The flush pushes the buffered line out, so that a full disk shows up here; a file that
    // failed to open ends here too.
    if (!file.flush()) return engine::LogErrorOnce("Can't write to {}", name);
    // After an append the position is the end of the file, so tellp gives its size. Once the file
    // is renamed, the next Write creates `path` anew.
    if (file.tellp() > MostBytes) std::rename(path.c_str(), engine::PathBefore(path).c_str());
}

} // namespace game
