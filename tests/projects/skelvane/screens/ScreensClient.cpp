/*
 * Gives the screen tests short steps on top of the hub client: they name an object by its place,
 * drag, reach a rank and build a finished match. The adverts recorder is added once the hub client
 * has been constructed, and a counter in each client numbers the names it hands out.
 */
#include "tests/projects/skelvane/screens/ScreensClient.h"

#include <string>

#include "core/services/BehaviourBase.h"
#include "data/references/ReferenceType.h"
#include "economy/ranks/IRank.h"
#include "economy/ranks/IRankSystem.h"
#include "economy/resources/DataResource.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/objects/Text.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"
#include "projects/skelvane/match/GameResult.h"
#include "screens/hud/BattleResult.h"
#include "tests/projects/skelvane/HuntClient.h"
#include "tests/support/ServiceRecorders.h"

namespace Morvik {

ScreensClient::ScreensClient(const HuntSetup& setup)
    : HubClient(setup), ads(ServiceRecorder::Add<AdsRecorder>()) {}

// The counter rises before it is used, so the names run Child1, Child2 and do not repeat within
// one client. The index counts from zero.
std::string ScreensClient::Child(std::string_view parent, size_t index) {
  return driver.Find(parent)->transform->Children().at(index)->object->name =
             "Child" + engine::ToText(++named_);
}

void ScreensClient::Drag(const std::string& from, const std::string& to) {
  driver.Drag(from, to);
  Run(0.2);
}

void ScreensClient::ReachRank(int32_t level) {
  Resource("resources.experience")->Set(BehaviourBase::RankSystem()->GetRank(level)->Cost());
}

GameResult* ScreensClient::ResultOf(double points) {
  auto* result = New<GameResult>();
  result->SetResult(BattleResult::Victory);
  result->SetCaption("label_Victory");
  result->SetTime(312);
  result->SetScores(New<ReferenceRewardUniversal>(ReferenceType::Resources, "resources.scores", points));
  // The result is worked out for the character selected at this moment, so a test chooses its
  // character first.
  result->CalculateResult(Profile(), Profile()->units->GetCurrent(-1)->ReferenceId());
  return result;
}

}  // namespace Morvik
