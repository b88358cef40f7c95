/*
 * Checks that money earned around a match outlasts the program, whether it is killed or ends
 * normally. Three clients run one after the other on the same folder, so each starts from what the
 * one before left there. `owned` carries the expected amount between them: from v at first, the
 * kill must leave v + 71, and the normal end v + 147.
 */
#include <optional>
#include <ostream>

#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "data/profile/IProfileCommon.h"
#include "economy/resources/DataResource.h"
#include "tests/support/RunUntil.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/TestClient.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {
namespace {

struct MatchGame {
  const char* project;
  const char* money;
  std::string scene = {};
};

void PrintTo(const MatchGame& game, std::ostream* out) { *out << game.project << " " << game.scene; }

class CutOff : public testing::TestWithParam<MatchGame> {};

// Each of these games saves rarely or never while a match runs.
TEST_P(CutOff, MoneyEarnedJustBeforeAMatchOrInItIsThereAfterwards) {
  const auto& [project, money, scene] = GetParam();
  engine::TemporaryFolder folder;
  std::optional<double> owned;
  for (const bool isKilled : {true, false}) {
    TestClient client({.project = project, .scene = scene, .dataFolder = folder.Path()});
    const auto isInMenu = [] {
      const Page page = BehaviourBase::UI()->CurrentPage();
      if (page == Page::PrivacyPolicy) ExtensionsBase::Reaction(StaticType::UI, Message::PrivatePolicyAgreed);
      return page == Page::Base;
    };
    RunUntil(client, "the menu is open", isInMenu, 30);
    client.Run(1);
    auto* purse = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, money);
    ASSERT_TRUE(purse);
    // The first pass expects nothing yet and compares the amount with itself; the second one
    // checks what the kill left.
    EXPECT_EQ(purse->Value(), owned.value_or(purse->Value())) << "after a kill";

    purse->Increment(71);
    owned = purse->Value();
    BehaviourBase::UI()->Reaction(Message::ToBattle, {});
    RunUntil(client, "a match begins", [] { return !BehaviourBase::Profile()->AllowSave(); });
    if (isKilled) {
      client.Kill();
    } else {
      // Set before the increment below: a normal end must keep these 5 too, while after a kill
      // they come too late, and `owned` stays without them.
      owned = purse->Value() + 5;
    }
    purse->Increment(5);
  }
  TestClient client({.project = project, .scene = scene, .dataFolder = folder.Path()});
  client.Run(1);
  EXPECT_EQ(ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, money)->Value(), owned);
}

const MatchGame matchGames[] = {{"crowd", "resources.money"},
                                {"taxi", "resources.money"},
                                {"taxi", "resources.money", "pursuit"},
                                {"launch", "resources.soft"},
                                {"krv", "resources.soft"}};

INSTANTIATE_TEST_SUITE_P(, CutOff, testing::ValuesIn(matchGames), [](const auto& info) {
  // Test names must be unique, so the scene tells the two taxi entries apart: taxi and
  // taxi_pursuit.
  return info.param.project + (info.param.scene.empty() ? "" : "_" + info.param.scene);
});

}  // namespace
}  // namespace Morvik
