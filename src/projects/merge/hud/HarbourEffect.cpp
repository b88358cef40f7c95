/*
 * Plays an effect at the position of a place, provided that the current page leaves the harbour in
 * sight, and hangs it under the main panel's effects node.
 */
#include "projects/merge/hud/HarbourEffect.h"

#include "core/services/OptionalServices.h"
#include "media/effects/IEffects.h"
#include "projects/merge/hud/PanelMain.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {

void HarbourEffect::Play(int32_t id, engine::Transform* place) {
  IEffects* effects = OptionalServices::Effects();
  if (!effects || !IsInSight()) return;
  engine::Transform* effect = effects->Play(id, place->Position(), engine::Quaternion::Identity());
  const auto* harbour = engine::Client::Current().scenes.First<PanelMain>();
  // Without that panel or node the effect keeps the parent it was given.
  if (effect && harbour && harbour->effects) effect->SetParent(harbour->effects);
}

bool HarbourEffect::IsInSight() {
  IUI* ui = OptionalServices::UI();
  // A missing UI service counts as the main page, so effects still play.
  const Page page = ui ? ui->CurrentPage() : Page::Main;
  return page == Page::Main || page == Page::Base || page == Page::BonusInfo;
}

}  // namespace Morvik
