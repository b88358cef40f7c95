/*
 * Checks which states of a unit keep its fear from sounding. One fear component hangs below a stub
 * unit, and a table sets the unit's flags and the sedative's stage case by case. The outcome is
 * read from the fear's time and from the log.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/debug/DebugSubjectSettings.h"
#include "core/debug/DebugTools.h"
#include "core/values/Clamper.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/alerts/SimpleFear.h"
#include "tests/support/TestClient.h"
#include "units/controllers/UnitControllerBase.h"

namespace Morvik {

namespace {

class FrightenedUnit : public UnitControllerBase {
 public:
  bool silent = false, forced = false, sedated = false, panics = false;

  bool IsSilentNatural() override { return silent; }
  bool IsSilentForced() override { return forced; }
  bool IsSedated() override { return sedated; }
  bool IsPanicking() override { return panics; }
};

TEST(Fear, PanicOvercomesNatureAndAWeakSedativeButNothingElse) {
  TestClient client;
  // Refusals are recognised by their log lines, so the debug channels have to be on.
  for (DebugSubjectSettings& channel : DebugTools::Instance()->owners) channel.enabled = true;
  auto* unit = engine::SceneObject::Create("Unit")->Add<FrightenedUnit>();
  auto* fear = engine::SceneObject::Create("Model", unit->transform)->Add<SimpleFear>();
  client.Run(0.1);
  auto* sedative = New<Settings>();
  unit->AbilitiesSettings().set("items.sedative", sedative);

  // A null refusal means that the fear is raised. The first row shows that nature is named before
  // sedation; the last two differ only in the stage, where 1 stops a panicking unit and 0 does
  // not.
  const struct {
    bool silent, forced, sedated, panics;
    float stage;
    const char* refusal;
  } cases[] = {{true, false, true, false, 0, "FEAR Blocked: IsSilentNatural"},
               {false, false, true, false, 0, "FEAR Blocked: sedated"},
               {false, true, false, true, 0, "FEAR Blocked: IsSilentForced (not sedated)"},
               {true, false, true, true, 1, "PANIC FEAR Blocked: sedated"},
               {true, false, true, true, 0, nullptr}};
  for (const auto& [silent, forced, sedated, panics, stage, refusal] : cases) {
    std::tie(unit->silent, unit->forced, unit->sedated, unit->panics) =
        std::tie(silent, forced, sedated, panics);
    sedative->Set(SettingName::Stage, New<Clamper>(stage));
    engine::LogRecorder log;
    fear->Alert(1, 9);
    // Keep the accepted case last: the component is shared, and a time of 9 left over could pass
    // for acceptance in a later row.
    EXPECT_EQ(fear->Time() == 9, !refusal);
    EXPECT_EQ(log.Count(refusal ? refusal : "Blocked"), refusal ? 1 : 0);
  }
}

}  // namespace

}  // namespace Morvik
