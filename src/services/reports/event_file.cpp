#include "services/reports/event_file.h"

#include <cstdio>
#include <fstream>

#include "core/basics/date_time.h"
#include "engine/app.h"
#include "engine/files.h"
#include "engine/json.h"

namespace game {

constexpr std::streamoff MostBytes = 4 << 20;

OutsideListeners& OutsideListeners::Get() { return engine::App::Get().Own<OutsideListeners>(); }

void EventFile::Event(const std::string& event, const EventParameters& parameters) {
    std::string members = "\"event\":" + engine::ToJson(event);
    if (!parameters.empty()) {
        std::string list;
        for (const auto& [key, value] : parameters)
            list += (list.empty() ? "" : ",") + engine::ToJson(key) + ":" +
                    std::visit([](const auto& v) { return engine::ToJson(v); }, value);
        members += ",\"parameters\":{" + list + "}";
    }
    Write(members);
}

void EventFile::Property(const std::string& property, const std::string& value) {
    Write("\"property\":" + engine::ToJson(property) + ",\"value\":" + engine::ToJson(value));
}

void EventFile::Line(const std::string& text) { Write("\"line\":" + engine::ToJson(text)); }

void EventFile::Write(const std::string& members) {
    const engine::App& app = engine::App::Get();
    const std::string time = DateTime{app.clock.UtcTicks()}.Text();
    const std::string path = app.settings.dataFolder + "/" + name;
    std::ofstream file(path, std::ios::app);
    file << "{\"time\":" << engine::ToJson(time) << "," << members << "}\n";
    if (!file.flush()) return engine::LogErrorOnce("Can't write to {}", name);
    if (file.tellp() > MostBytes) std::rename(path.c_str(), engine::PathBefore(path).c_str());
}

} // namespace game
