/*
 * Plays match after match in one client, goes back to the hub after each and checks that objects,
 * routines, listeners and registered colliders do not pile up. Both counts are taken in the hub
 * after the same steps, so they can be compared.
 */
#include "engine/content/Resources.h"
#include "engine/scene/Instantiate.h"
#include "projects/crowd/crowds/ColliderInfoContainer.h"
#include "projects/crowd/map/CrowdBonuses.h"
#include "tests/projects/crowd/CrowdMatch.h"
#include "tests/support/Census.h"
#include "tests/support/RunLength.h"

namespace Morvik {
namespace {

TEST(CrowdRounds, LeaveNothingBehind) {
  CrowdMatch match(R"("maxNeutralsCount": [12, 12, 12], "maxNeutralsOnScene": [8, 8, 8], "botsCount": 3)", {},
                   true);
  CrowdMatch::Counter("longs.time.battle")->Set(3);
  auto* registry = As<ColliderInfoContainer>(BehaviourBase::ColliderInfoContainer());
  const auto play = [&](bool toTheEnd) {
    match.Start();
    for (const char* bonus : {"Magnet", "Speed", "Twice", "Shield"}) {
      engine::Instantiate(engine::Resources::Load<BonusCrowd>(std::string("Prefabs/Bonuses/") + bonus))
          ->Get(CrowdMatch::Mine()->ColliderInfo());
    }
    match.client.Run(1.5);
    if (toTheEnd) {
      RunUntil(match.client, "the result is there",
               [] { return BehaviourBase::UI()->CurrentPage() == Page::Result; });
    }
    BehaviourBase::UI()->Reaction(Message::ToHangar, {});
    BehaviourBase::UI()->Reaction(Message::RequestPage, {Page::Base});
    match.client.Run(1);
    RunUntil(match.client, "the crowd stands in the hub again", [] {
      // News open over the hub.
      if (BehaviourBase::UI()->CurrentPage() != Page::Base)
        BehaviourBase::UI()->Reaction(Message::RequestPage, {Page::Base});
      return BehaviourBase::UI()->CurrentPage() == Page::Base &&
             !CrowdMatch::Game()->CurrentObjects().empty();
    });
    match.client.Run(3);
  };
  const auto take = [&] { return std::pair(engine::Census::Take(), registry->Count()); };
  // Rounds 0 and 2 go on to the result page, 1 and 3 are left after about 1.5 seconds, so both
  // ways out have been taken before the first count.
  for (int round = 0; round < 4; round++) play(round % 2 == 0);  // the pools fill
  const auto [before, registered] = take();
  for (int round = 0; round < engine::RunLength(6, 500); round++) play(round % 2 == 0);
  const auto [after, registeredNow] = take();
  // The allowance is fixed and does not grow with the rounds: over 500 of them a single object
  // left by each would exceed the 20. The collider registry gets no allowance.
  EXPECT_LE(after.objects, before.objects + 20);
  EXPECT_LE(after.routines, before.routines + 2);
  EXPECT_LE(after.listeners, before.listeners + 20);
  EXPECT_EQ(registeredNow, registered);
}

}  // namespace
}  // namespace Morvik
