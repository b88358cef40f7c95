#include "Compare.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "data/profile/IProfileCommon.h"
#include "economy/resources/DataResource.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "projects/farm/data/plants/DataPlants.h"
#include "projects/farm/data/plots/DataSlotsFarm.h"
#include "projects/farm/data/season/DataFarm.h"
#include "ui/pages/IUI.h"

namespace Morvik {
namespace {

// Nine plots with 24 pictures each.
class FullFarm : public engine::Client {
 public:
  FullFarm() : Client(engine::ClientSettings{.project = "farm", .development = false, .seed = 1}) {
    scenes.Load("boot");
    Run(10);
    Scope scope(*this);
    auto* farm = ExtensionsBase::GetDatas<DataFarm>(ReferenceType::Farm);
    farm->Gold()->Increment(1e13);
    auto* plant = farm->Plants()->GetItem<DataPlant>("plants.carrot");
    plant->Reference()->seedsDensity = SeedsImageDensity::C24;
    for (DataSlotFarm* plot : farm->Slots()->ItemsOf<DataSlotFarm>())
      plot->SetPlant(plant->ReferenceId(), BehaviourBase::Payer());
    Run(2);
  }

  // Of the whole board only the tweens of the pictures go on.
  void KeepTweens() {
    Scope scope(*this);
    for (engine::Component* part :
         BehaviourBase::UI()->Root()->object->GetAllBelow<engine::Component>(true)) {
      if (As<engine::Transform>(part)) continue;
      routines.StopAll(part);
      part->SetEnabled(false);
    }
  }
};

// A frame of the full board, against one with nothing but its tweens.
void FullBoard(benchmark::State& state) {
  constexpr double seconds = 1;
  constexpr int64_t frames = 50;
  FullFarm farm, tweens;
  tweens.KeepTweens();
  Compare(
      state, frames, [&] { farm.Run(seconds); }, [&] { tweens.Run(seconds); });
}
COMPARISON(FullBoard);

}  // namespace
}  // namespace Morvik
