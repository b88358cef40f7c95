/*
 * Follows timed events across several starts of the game. Each visit boots a new client and a new
 * manager on the same data folder, so what one visit knows of an earlier one has to come from the
 * saved profile. The clock and the random draw are set by hand, and the visits must keep their
 * order because each builds on the state left before.
 */
#include "data/containers/ReferencesContainerBase.h"
#include "data/profile/ProfileBase.h"
#include "tests/world/Listening.h"
#include "world/events/DataGameEvent.h"
#include "world/events/GameEventManager.h"
#include "world/events/GameEventProcessor.h"

namespace Morvik {

namespace {

// Adds the saved state of the events to the profile; the catalogue below adds their definitions.
// The setup puts both in place of the common ones by way of templates.
class EventsProfile : public ProfileBase {
  Ref<DataGameEvents> events_ = Own<DataGameEvents>("gameEvents");
};
ENGINE_TYPE(EventsProfile)

class EventsCatalogue : public ReferencesContainerBase {
 public:
  Ref<ReferenceGameEvents> events;
  static void Describe(engine::Type& type) { type.Field("events", &EventsCatalogue::events); }
};
ENGINE_TYPE(EventsCatalogue)

TestSetup EventsSetup(const std::string& dataFolder) {
  return {.files = {{"System/Profile.json", R"({"EventsProfile": {"template": "common:System/Profile"}})"},
                    {"SystemInstantiator/ReferencesContainer.json", R"({"EventsCatalogue": {
                        "template": "common:SystemInstantiator/ReferencesContainer", "events": {"items": [
                          {"id": "events.speed", "settings": {"list": [{"settingName": "Duration", "value": [0, 3600, 3600]}]}},
                          {"id": "events.force", "weight": 300,
                           "settings": {"list": [{"settingName": "Duration", "value": [0, 60, 60]}]}}]}}})"}},
          .dataFolder = dataFolder};
}

TEST(GameEvents, OneRunsAndAfterAPauseTheNextIsDrawn) {
  constexpr double start = 2e9;
  const engine::TemporaryFolder data;
  const auto visit = [&](double seconds, const auto& expect) {
    TestClient client(EventsSetup(data.Path()));
    client.Run(0.5);
    // Set after the boot, whose half second would otherwise be added to the time.
    client.clock.SetUtc(start + seconds);
    client.Frame(0);
    // With 0.25 the first visit draws events.speed, with 0.26 the last one draws events.force.
    client.random.Script({seconds == 0 ? 0.25 : 0.26});
    GameEventManager manager;
    manager.Init();
    expect(*manager.Current());
  };

  visit(0, [&](DataGameEvent& event) {
    EXPECT_EQ(event.ReferenceId(), "events.speed");
    EXPECT_EQ(event.TimeLeft(), 3600);
    EXPECT_TRUE(GameEventProcessor("events.speed").Check());
    EXPECT_FALSE(GameEventProcessor("events.force").Check());
    EXPECT_FALSE(GameEventProcessor().Check());
    event.SetInformed(true);
  });
  // A clock set back to before the start gives -1 rather than a longer time left.
  visit(-1e6, [](DataGameEvent& event) { EXPECT_EQ(event.TimeLeft(), -1); });
  // 90000 = 3600 s of the event + 86400 s of pause. At this very second the old event is still the
  // current one, though its check fails since it is over; one second later the next is drawn.
  visit(90000, [&](DataGameEvent& event) {
    EXPECT_EQ(event.StartTS(), start);
    EXPECT_TRUE(event.IsInformed());
    EXPECT_FALSE(GameEventProcessor("events.speed").Check());
  });
  visit(90001, [](DataGameEvent& event) {
    EXPECT_EQ(event.ReferenceId(), "events.force");
    EXPECT_TRUE(event.IsActual());
    // Drawing the next event has cleared the start of the previous one.
    EXPECT_EQ(ExtensionsBase::GetData<DataGameEvent>(ReferenceType::GameEvents, "events.speed")->StartTS(),
              0);
  });
}

}  // namespace

}  // namespace Morvik
