/*
 * Keeps one toggle of a group chosen and saves its index. ReInit numbers the toggles, then Load
 * turns the saved one on. Later changes come from a ToggleReactor to Select, which saves and
 * announces the choice.
 */
#include "ui/controls/ToggleContainer.h"

#include "core/debug/ColoredDebug.h"
#include "core/helpers/ExtensionMethods.h"
#include "data/saves/SaveInt.h"
#include "data/saves/Saves.h"
#include "engine/objects/Type.h"
#include "engine/ui/widgets/Toggle.h"
#include "engine/ui/widgets/ToggleGroup.h"
#include "ui/controls/ToggleReactor.h"
#include "ui/pages/IUI.h"

namespace Morvik {

void ToggleContainer::WhenStarted() {
  if (!IsPlaying()) return;
  if (IUI* ui = UI()) {
    // Both directions are joined before ReInit, because loading can already announce the choice.
    ui->AddSubscriber(this);
    AddSubscriber(ui);
  }
  ReInit();
}

void ToggleContainer::ReInit() {
  // Empty entries go first, so the indices have no gaps and a list of nothing else counts as
  // empty.
  std::erase(toggles, nullptr);
  if (toggles.empty()) {
    for (engine::Toggle* toggle : object->GetAllBelow<engine::Toggle>()) toggles.push_back(toggle);
  }
  auto* group = ExtensionMethods::GetOrAdd<engine::ToggleGroup>(object);
  for (int32_t i = 0; i < std::ssize(toggles); i++) {
    toggles[i]->SetGroup(group);
    if (auto* reactor = toggles[i]->object->Get<ToggleReactor>()) {
      reactor->SetContainer(this);
      reactor->SetIndex(i);
    }
  }
  // Comes after the numbering, since turning a toggle on can call Select with its reactor's index.
  Load();
}

SaveParameter* ToggleContainer::Parameter() {
  if (!parameter_) parameter_ = New<SaveInt>(saveKey, 0);
  return parameter_;
}

void ToggleContainer::SetParameter(SaveParameter* parameter) { parameter_ = parameter; }

void ToggleContainer::Load() {
  if (toggles.empty()) return;
  // A saved index may not fit the list: with three toggles, 7 becomes 2.
  current = std::clamp(Saves::Get(Parameter()).Get<int32_t>(), 0, static_cast<int32_t>(toggles.size()) - 1);
  // A toggle that is already on has no change to report, so Select is called directly.
  if (toggles[current]->Value()) {
    Select(current);
  } else {
    toggles[current]->SetValue(true);
  }
}

void ToggleContainer::Select(int32_t index) {
  if (toggles.empty()) return ColoredDebug::Log(object->name + " [set toggles to array]", this, {"red"});
  index = std::clamp(index, 0, static_cast<int32_t>(toggles.size()) - 1);
  // If toggle 2 is off and the choice is 1, Select(2) saves and announces 1 again.
  if (toggles[index]->Value()) current = index;
  Save();
  SelectToggle(current);
}

void ToggleContainer::Save() {
  Parameter()->SetValue(current);
  Saves::Set(Parameter());
}

void ToggleContainer::Describe(engine::Type& type) {
  type.Field("toggles", &ToggleContainer::toggles);
  type.Field("message", &ToggleContainer::message);
  type.Field("saveKey", &ToggleContainer::saveKey);
  type.Method("Select", &ToggleContainer::Select);
}
ENGINE_TYPE(ToggleContainer)

}  // namespace Morvik
