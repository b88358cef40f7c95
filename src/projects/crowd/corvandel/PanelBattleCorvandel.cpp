#include "projects/crowd/corvandel/PanelBattleCorvandel.h"

#include <algorithm>

#include "core/debug/DebugTools.h"
#include "core/messages/Message.h"
#include "core/services/OptionalServices.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/objects/Type.h"
#include "projects/crowd/data/objects/DataObjectCrowd.h"
#include "ui/windows/EscapeKey.h"
#include "world/flow/IGameManager.h"

namespace Morvik::UI::CORVANDEL {

void PanelBattleCorvandel::Reaction(Message message, const Params& parameters) {
  // The page of the notices also announces new looks, in the menu.
  if (message == Message::SetPage && parameters.Get<DataObjectCrowd>()) return Show(false);
  if (message != Message::Back) return UTWindow::Reaction(message, parameters);
  if (IsBattle()) OnExit();
}

void PanelBattleCorvandel::EachFrame() {
  UTWindow::EachFrame();
  if (!enableCustomEscape || !EscapeKey::IsReleased()) return;
  Morvik::DataTutorial* tutorial = DataTutorial();
  if (IsBattle() && (!tutorial || tutorial->IsCompleted())) OnExit();
}

// Notices are pages of their own, but the match goes on below them. In the menu, where nobody has a crowd,
// one of these pages announces a new look.
bool PanelBattleCorvandel::IsBattle() {
  constexpr Page pages[] = {Page::Battle, Page::GameMode, Page::TimeInformer, Page::BattleInfo,
                            Page::Congratulation};
  IGameManager* game = OptionalServices::GameManager();
  return game && game->GetPlayer(0) && UI() && std::ranges::count(pages, UI()->CurrentPage()) > 0;
}

void PanelBattleCorvandel::OnExit() {
  DebugTools::Log(DebugSubject::DEV3, "PanelBattle OnExit");
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::ApplyExit, FirstPage()});
}

void PanelBattleCorvandel::Describe(engine::Type& type) {
  type.Field("enableCustomEscape", &PanelBattleCorvandel::enableCustomEscape);
}
ENGINE_TYPE(PanelBattleCorvandel)

}  // namespace Morvik::UI::CORVANDEL
