#include "projects/merge/hud/HarbourEffect.h"

#include "core/services/OptionalServices.h"
#include "media/effects/IEffects.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {

void HarbourEffect::Play(int32_t id, engine::Transform* place) {
  IUI* ui = OptionalServices::UI();
  IEffects* effects = OptionalServices::Effects();
  const Page page = ui ? ui->CurrentPage() : Page::Main;
  if (!effects || (page != Page::Main && page != Page::Base)) return;
  effects->Play(id, place->Position(), engine::Quaternion::Identity());
}

}  // namespace Morvik
