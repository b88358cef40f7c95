/*
 * Gives the character upgrade windows their common parts: the portrait, the list of stats in two
 * grades, the pop-up that explains a stat, and the analytics event for a finished upgrade. A
 * derived window sets unit_ first and then calls ShowCharacter and NameKey, which both read it
 * without a test. The pop-up works by itself: a ShowDescription message reaches Reaction, which
 * starts a routine that places the panel, shows it and hides it after the requested time.
 */
#include "projects/skelvane/screens/growth/WindowUnitGrowthBase.h"

#include <string>

#include "core/debug/DebugSubject.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "data/stats/Setting.h"
#include "data/stats/Settings.h"
#include "economy/prices/Reports.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"
#include "projects/skelvane/data/characters/ReferenceUnitGradeSkelvane.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/screens/characters/DescriptionRequest.h"
#include "projects/skelvane/screens/characters/ItemParameterViewSkelvane.h"
#include "projects/skelvane/screens/frame/ReusedItems.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "ui/views/UTView.h"
#include "ui/windows/Window.h"

namespace Morvik {

void WindowUnitGrowthBase::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  ExtensionMethods::SafeSetGOstate(descriptor, false);
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
}

void WindowUnitGrowthBase::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  if (message != Message::ShowDescription || !onScreen) return;
  const DescriptionRequest request = DescriptionRequest::Read(parameters);
  DebugTools::Log(DebugSubject::DEV1, "ItemParameterView rect: {0}",
                  ExtensionMethods::GetName(request.anchor));
  if (request.kind != UIItemType::ItemParameterView) return;
  // The earlier routine must go first, or its end would hide the new text too early: one started
  // for 3 seconds would close a pop-up that replaced it after 2.
  showDescriptorPlay_.Stop();
  Start(ShowDescription(request), &showDescriptorPlay_);
}

// The request is taken by value because the routine resumes after Reaction, and its local copy,
// are gone.
Routine WindowUnitGrowthBase::ShowDescription(DescriptionRequest request) {
  if (!request.text.empty())
    ExtensionMethods::SafeSetText(descriptorText, ExtensionMethods::Translate(request.text));
  PlaceDescriptor(request);
  ExtensionMethods::SafeSetGOstate(descriptor, true);
  co_await Seconds(request.seconds);
  ExtensionMethods::SafeSetGOstate(descriptor, false);
}

// Above the upper rows it would cover the title.
void WindowUnitGrowthBase::PlaceDescriptor(const DescriptionRequest& request) {
  if (!descriptor) return;
  // An anchor higher than charactersPlace gets the panel hung below it, with pivot 1 and offset
  // -48; others get it above, with pivot 0 and offset 48. Without an anchor or a place, it goes
  // above.
  const bool isUpper =
      request.anchor && charactersPlace && request.anchor->Position().y > charactersPlace->Position().y;
  descriptor->SetPivot({descriptor->Pivot().x, isUpper ? 1.0f : 0.0f});
  descriptor->SetPosition(request.Place({-300, isUpper ? -48.0f : 48.0f}));
}

void WindowUnitGrowthBase::ShowCharacter(ReferenceUnitGradeSkelvane* before,
                                         ReferenceUnitGradeSkelvane* after) {
  ExtensionMethods::SafeSetSprite(photo, unit_->Reference()->GetIcon({"full"}));
  if (!before || !charactersPlace) return charactersList_.HideFrom(0);
  const float energy = 1 + unit_->RestCoefficient();  // as on his own page
  // Rows are reused by index, and DestroyFrom drops the surplus: after 6 stats, a character with 4
  // loses rows 4 and 5. Each stat of the first grade is looked up by name in the second, so the
  // second must exist and have them all.
  int32_t index = 0;
  for (Setting* stat : before->settings->list) {
    const float now = after->Settings()->Get(stat->settingName)->Percent();
    charactersList_.Show(index, charactersPlace,
                         ItemParameterViewSkelvane::ParametersFor(
                             stat->settingName, stat->value->Percent() * energy, now * energy, index));
    index++;
  }
  charactersList_.DestroyFrom(index);
}

std::string WindowUnitGrowthBase::NameKey() { return unit_->Reference()->GetString({"name"}); }

// Static, and given its unit, so that a character other than the shown one can be reported. The
// name is sent as its untranslated key.
void WindowUnitGrowthBase::ReportFinish(DataUnitSkelvane* unit, const std::string& reason) {
  Reports::SendEvent("hero_upgrade",
                     {{"role", unit->Reference()->team == HuntTeams::survivors ? "survivor" : "maniac"},
                      {"hero_name", unit->Reference()->GetString({"name"})},
                      {"hero_level", unit->Level},
                      {"type", "finish"},
                      {"reason", reason},
                      {"account_level", Reports::AccountLevel()}});
}

void WindowUnitGrowthBase::Describe(engine::Type& type) {
  type.Field("photo", &WindowUnitGrowthBase::photo);
  type.Field("charactersPlace", &WindowUnitGrowthBase::charactersPlace);
  type.Field("descriptor", &WindowUnitGrowthBase::descriptor);
  type.Field("descriptorText", &WindowUnitGrowthBase::descriptorText);
  type.Field("view", &WindowUnitGrowthBase::view);
}
ENGINE_TYPE(WindowUnitGrowthBase)

}  // namespace Morvik
