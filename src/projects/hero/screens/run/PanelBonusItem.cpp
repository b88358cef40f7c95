/*
 * Fills a notice with the icon and translated name of a reward when it is shown, then closes it
 * after showTime seconds.
 */
#include "projects/hero/screens/run/PanelBonusItem.h"

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "data/references/ReferenceIcon.h"
#include "economy/prices/IPrice.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

void PanelBonusItem::AfterShow(const Params& parameters) {
  PanelNotice::AfterShow(parameters);
  UpdateData(parameters.Get<IPrice>());
  Close(static_cast<float>(showTime));
}

void PanelBonusItem::UpdateData(IPrice* reward) {
  // With no reward there is nothing to draw, so the object is hidden at once.
  if (!reward) return object->SetActive(false);
  if (bonusIcon) bonusIcon->SetSprite(ReferenceIcon::Load<engine::Sprite>(reward->Icon()));
  // An empty name is only reported; the icon is already set and the notice still appears.
  if (reward->TextRight().empty())
    DebugTools::Error(this, DebugSubject::PROG, "Text Right for reward in PanelBonusItem is null or empty!");
  ExtensionMethods::SafeSetText(bonusName, ExtensionMethods::Translate(reward->TextRight()));
}

void PanelBonusItem::Describe(engine::Type& type) {
  type.Field("bonusIcon", &PanelBonusItem::bonusIcon);
  type.Field("bonusName", &PanelBonusItem::bonusName);
  type.Field("showTime", &PanelBonusItem::showTime);
}
ENGINE_TYPE(PanelBonusItem)

}  // namespace Morvik
