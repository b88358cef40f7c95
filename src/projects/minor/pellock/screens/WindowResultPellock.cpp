/*
 * Shows what the finished road has brought. The game controller pays the reward and ends the level
 * before it asks for the result page, so this window only displays and pays nothing.
 */
#include "projects/minor/pellock/screens/WindowResultPellock.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "data/levels/DataLevels.h"
#include "data/profile/IProfileCommon.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik::UI::PELLOCK {

void WindowResultPellock::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  // The road just won is the previous level by now; the current one is already the next.
  DataLevel* road = ExtensionsBase::GetDatas<DataLevels>(ReferenceType::Scenes)->PreviousLevel();
  IPrice* prize = road ? road->Reference()->Reward() : nullptr;
  // A road without a reward leaves picture and text as they were.
  if (!prize) return;
  ExtensionMethods::SafeSetSprite(prizeImage, prize->GetSprite({}));
  // A car is called by its translated name, anything else by its amount.
  const bool isCar = prize->ResourceType() == ReferenceType::Units;
  const std::string what = isCar ? ExtensionMethods::Translate(prize->ReferenceResource()->Name())
                                 : prize->GetAmountString(Payer());
  ExtensionMethods::SafeSetText(
      prizeText, engine::Text::Format(
                     ExtensionMethods::Translate(isCar ? "pellock_won_car" : "pellock_won_stars"), what));
}

void WindowResultPellock::Describe(engine::Type& type) {
  type.Field("prizeImage", &WindowResultPellock::prizeImage);
  type.Field("prizeText", &WindowResultPellock::prizeText);
}
ENGINE_TYPE(WindowResultPellock)

}  // namespace Morvik::UI::PELLOCK
