/*
 * Runs the app frame by frame against services whose answers a test sets in advance. `Begin` puts
 * the fakes in place, a test then changes `Asked()`, and `StartServices` and `Run` let the
 * services work on it. What they report comes back as lines of text in `heard`. Answers have to be
 * set after `BeginAgain`, which resets them and starts an empty list of reports.
 */
#pragma once

#include "core/player/player_data.h"
#include "core/run_fixture.h"
#include "engine/draw/screen.h"
#include "engine/files.h"
#include "engine/run.h"
#include "engine/scene_object.h"
#include "engine/system/system_panel.h"
#include "services/ads/advertisement_manager.h"
#include "services/basics/services_file.h"
#include "services/consent/ump_manager.h"
#include "services/lasting_services.h"
#include "services/remote/remote_config.h"
#include "services/reports/service_reports.h"

// A run of the app in which the services answer as `Asked()` says. Everything that they report is in `heard`.
struct ServicesTest : RunTest {
    ServicesTest() { Begin(); }

    void Begin() {
        runner = std::make_unique<engine::Runner>(*app);
        engine::Screen::Get().draws = false;
        heard = std::make_shared<Reports>();
        game::ServiceReports::Use(heard);
        // Answers left by an earlier run are dropped. Consent counts as known, so a test that
        // wants the form has to say so.
        Asked() = {};
        Asked().consent.isKnown = true;
    }

    void BeginAgain() {
        Restart();
        Begin();
    }

    static game::ServicesFile& Asked() { return game::ServicesFile::Current(); }

    static game::AdvertisementRemoteConfigHandler& Switches() {
        return game::AdvertisementRemoteConfigHandler::Instance();
    }

    static game::PlayerData& Player() { return game::PlayerData::Current(); }
    static game::AdvertisementManager& Ads() { return *game::AdvertisementManager::Instance(); }

    // As the app starts; `Run` is needed for the rest.
    void StartServices() {
        game::MakeLastingServices();
        Run(0.1);
        game::UMPManager::Instance()->Init();
    }

    void Run(double seconds, double frame = 0.1) {
        // The tolerance swallows rounding: 1 less ten times 0.1 leaves about 1e-16, which would
        // otherwise cost an eleventh frame. Frames are never cut short, so `Run(0.25)` takes three
        // of them, 0.3 seconds.
        for (double left = seconds; left > 1e-6; left -= frame) runner->Frame(frame);
    }

    // How often analytics was told of that.
    int Told(const std::string& event) const {
        // A file that is not there yet counts as no events. The text is searched as a whole, so a
        // name that is part of a longer one is counted there too.
        const std::string all = engine::ReadText(folder + "/analytics.jsonl").value_or("");
        int count = 0;
        for (size_t at = 0; (at = all.find(event, at)) != std::string::npos; at++) count++;
        return count;
    }

    bool IsPanelOpen() const { return engine::SystemPanels::Get().Open(); }

    // The player closes what lies over the game.
    void ClosePanel(int answer) {
        {
            // A panel has to be open here, since the result is dereferenced. The inner block ends
            // before `Run`, so that the frames are not run with the panel as the current app.
            engine::CurrentApp inPanel(*engine::SystemPanels::Get().Open());
            engine::CloseSystemPanel(answer);
        }
        Run(0.1);
    }

    struct Reports : game::ServiceReports {
        void Event(const std::string& name, const Parameters& parameters) override {
            std::string line = name;
            for (const auto& [key, value] : parameters) line += " " + key + "=" + value;
            all.push_back(line);
        }

        void GameEvent(const std::string& name) override { all.push_back(name); }
        void AttributionEvent(const std::string& name) override { all.push_back("to attribution: " + name); }

        void AppOpenAdShown(const std::string& placement) override {
            all.push_back("app-open ad: " + placement);
        }

        void AdPaid(const game::AdValue& value, const std::string& id, const std::string& type) override {
            all.push_back(id + " paid " + std::to_string(value.micros) + " as " + type);
        }

        void AdPaid(const game::AdInfo& info, const std::string&) override {
            all.push_back(info.adUnitId + " paid");
        }

        // Compares whole lines: an event with parameters is found only together with its "
        // key=value" parts.
        int Count(const std::string& line) const { return int(std::count(all.begin(), all.end(), line)); }

        std::vector<std::string> all;
    };
    std::shared_ptr<Reports> heard;
    std::unique_ptr<engine::Runner> runner;
};
