/*
 * Builds a list of all stages behind a button that appears only when the game is in DevMode.
 * WhenStarted decides this once; for others the button and the list stay hidden, and no rows are
 * made.
 */
#include "projects/hero/screens/run/PanelDevelopment.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/widgets/Button.h"
#include "projects/hero/data/stages/DataStageHero.h"
#include "projects/hero/screens/HeroScreens.h"
#include "projects/hero/world/IGameController.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void PanelDevelopment::WhenStarted() {
  IGameController* game = HeroScreens::GameController();
  // Without a game controller the panel counts as not in DevMode.
  const bool isForMe = game && game->DevMode();
  ExtensionMethods::SafeSetGOstate(openDevPanelButton, isForMe);
  ExtensionMethods::SafeSetGOstate(devContent, false);
  if (!isForMe) return;
  UTExtensions::SafeSetPress(openDevPanelButton, this, &PanelDevelopment::OnOpen);
  UpdateData();
}

// Each press flips the list between shown and hidden.
void PanelDevelopment::OnOpen() { devContent->object->SetActive(!devContent->object->IsActiveSelf()); }

void PanelDevelopment::UpdateData() {
  // The old rows go first, so that calling this again does not list each stage twice.
  ListItem::DestroyAll(levels_);
  DataStagesHero* stages = HeroScreens::Stages();
  if (!stages) return;
  for (DataStageHero* stage : stages->ItemsOf<DataStageHero>())
    levels_.push_back(ExtensionMethods::Create(UIItemType::ItemDevLevel, levelsElementsPlacer, {stage}));
}

void PanelDevelopment::Describe(engine::Type& type) {
  type.Field("openDevPanelButton", &PanelDevelopment::openDevPanelButton);
  type.Field("devContent", &PanelDevelopment::devContent);
  type.Field("levelsElementsPlacer", &PanelDevelopment::levelsElementsPlacer);
}
ENGINE_TYPE(PanelDevelopment)

}  // namespace Morvik
