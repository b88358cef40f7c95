/*
 * Follows one prisoner's warning through its life: it is absent while he is free, comes once he is
 * caged too, and goes when another prisoner is let out.
 */
#include <gmock/gmock.h>

#include <string>

#include "core/helpers/ExtensionMethods.h"
#include "engine/device/Key.h"
#include "online/connector/NetEvent.h"
#include "projects/skelvane/map/cages/ICage.h"
#include "projects/skelvane/screens/messages/ItemMessageAlert.h"
#include "tests/projects/skelvane/units/UnitMatch.h"
#include "ui/texts/DeviceLanguage.h"
#include "ui/texts/ILocalization.h"

namespace Morvik {
namespace {

TEST(HuntFate, APrisonerIsWarnedWhileOnlyOneAllyIsFree) {
  UnitMatch match;
  // Runs a moment before it looks, so each call also moves the match on by a tenth of a second.
  const auto isWarned = [&] {
    match.Run(0.1);
    return match.Client(0).driver.IsActive("LastAlly/Bubble");
  };
  match.Imprison(1);
  match.Unit(2)->EscapedHost();
  EXPECT_FALSE(isWarned()) << "he is free himself";
  ExtensionMethods::Localization()->SetSystemLanguage(DeviceLanguage::Russian);  // whose words are longer
  match.Imprison(0);
  EXPECT_TRUE(isWarned());
  match.Client(0).Picture("hunt-last-ally");
  match.OnAll([&](int32_t) { match.CageOf(1)->ForceFreeUnit(); });
  EXPECT_FALSE(isWarned());
}

}  // namespace
}  // namespace Morvik
