/*
 * Counts what the current client holds and compares it with the count of the first call. Scene
 * objects are counted by path, next to routines, tweens, listeners and subscribers of the UI.
 * Pooled effects and sound sources are held only to an upper bound and never enter the comparison.
 */
#include "tests/support/Stock.h"

#include "core/services/BehaviourBase.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Feedback.h"
#include "media/effects/Effects.h"
#include "tests/support/Census.h"
#include "ui/controls/UIButtonClickSound.h"
#include "ui/pages/IUI.h"

namespace Morvik {

namespace {

std::map<std::string, size_t> TakeStock(engine::Client& client) {
  constexpr size_t mostSoundsAtOnce = 64;
  const engine::Census census = engine::Census::Take();
  std::map<std::string, size_t> stock{
      {"routines", census.routines},
      {"tweens", census.tweens},
      {"listeners", census.listeners},
      {"entries in the list of the UI", BehaviourBase::UI()->Subscribers().Count()}};
  // They listen from the time when their buttons are first seen.
  for (const auto* click : client.scenes.All<UIButtonClickSound>(true)) {
    // A click sound stands for two listeners if its button has a Feedback, else for one. Without
    // this, a button first seen in a later round would count as a leak.
    if (click->button) stock["listeners"] -= click->button->object->Get<engine::Feedback>() ? 2 : 1;
  }
  std::map<std::string, size_t> parked;
  size_t sources = 0;
  for (engine::Transform* place : client.scenes.All<engine::Transform>(true)) {
    std::string path;
    // Built from the object up to its root, each name put in front: Coin below Shop gives
    // "/Shop/Coin". Objects with equal paths share one count.
    for (engine::Transform* up = place; up; up = up->Parent()) path.insert(0, "/" + up->object->name);
    if (path.find("/(SoundContainer)") != std::string::npos) continue;  // each is kept from its first use
    if (path.starts_with("/Services/Sounds/")) {
      sources++;
    } else {
      (path.starts_with("/Services/Effects/pool/") ? parked : stock)[path]++;
    }
  }
  EXPECT_LE(sources, mostSoundsAtOnce);
  for (const auto& [path, count] : parked) EXPECT_LE(count, Effects::mostParked) << path;
  return stock;
}

}  // namespace

void Stock::ExpectSame() {
  const auto stock = TakeStock(engine::Client::Current());
  if (!first_) first_ = stock;
  std::vector<std::pair<std::string, size_t>> changes;
  // Needs both ranges sorted, which maps are. A count that goes from 2 to 3 appears twice, once
  // with each number.
  std::ranges::set_symmetric_difference(*first_, stock, std::back_inserter(changes));
  EXPECT_THAT(changes, testing::IsEmpty());
}

}  // namespace Morvik
