/*
 * Keeps, in a record owned by the App, who hears the services' reports: a TrackerReports until Use
 * puts another in its place.
 */
#include "services/reports/service_reports.h"

#include "engine/app.h"
#include "services/reports/tracker.h"

namespace game {
namespace {

struct Used {
    std::shared_ptr<ServiceReports> reports = std::make_shared<TrackerReports>();
};
Used& Current() { return engine::App::Get().Own<Used>(); }

} // namespace

ServiceReports& ServiceReports::Get() { return *Current().reports; }
// Get dereferences the pointer, so it must not be null. The former listener may be destroyed here,
// so don't hold on to a reference from Get across this call.
void ServiceReports::Use(std::shared_ptr<ServiceReports> reports) { Current().reports = std::move(reports); }

} // namespace game
