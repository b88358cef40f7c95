/*
 * Shows two summaries side by side and turns a click on either into a message. AfterShow fills
 * accounts_ and hands over to ShowNext, which moves shown_ and draws the account's side; the
 * device's side is drawn once per showing. Both sides go through ShowSide, where 0 is the account
 * and 1 the device. The clicks end in Choose, which sends shown_ along.
 */
#include "online/backend/data/WindowServerData.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Dictionary.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowServerData::WhenCreated() {
  Window::WhenCreated();
  serverView->Attach();
  localView->Attach();
  serverView->OnClick().Add(this, &WindowServerData::OnServerClick);
  localView->OnClick().Add(this, &WindowServerData::OnLocalClick);
  UTExtensions::SafeSetPress(nextButton, this, &WindowServerData::ShowNext);
}

void WindowServerData::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  // A single dictionary makes a list of one. A list among the parameters takes its place, so the
  // rest of the page needs no separate case for one account.
  accounts_ = {parameters.Get<Dictionary>(0)};
  if (auto* list = parameters.Get<engine::List>()) {
    accounts_.clear();
    for (const Value& account : list->values) accounts_.emplace_back(account.Get<Dictionary>());
  }
  ExtensionMethods::SafeSetGOstate(nextButton, accounts_.size() > 1);
  // ShowNext adds one before it draws, so -1 makes it start with account 0.
  shown_ = -1;
  ShowNext();
  ShowSide(1, parameters.Get<Dictionary>(1));
  const std::string text = parameters.Get<std::string>();
  ExtensionMethods::SafeSetText(message,
                                ExtensionMethods::Translate(text.empty() ? "serverdata_text" : text));
}

void WindowServerData::ShowNext() {
  // Wraps round at the end: with three accounts the index runs 0, 1, 2 and then 0 again.
  shown_ = (shown_ + 1) % static_cast<int32_t>(accounts_.size());
  ShowSide(0, accounts_[shown_]);
}

void WindowServerData::ShowSide(size_t side, Dictionary* summary) {
  if (!summary) return;
  DataView* view = side == 0 ? serverView : localView;
  // Emptied first, so that no value of the account shown before stays in a label that this summary
  // doesn't fill.
  for (engine::TextGraphic* label : view->dataTexts) ExtensionMethods::SafeSetText(label, "");
  view->Set(summary);
  std::string key;
  for (const char* measure : {"experience", "characters", "battles"}) {
    // The last match wins: a summary with both "experience" and "battles" gets the key
    // "serverdata_battles".
    if (summary->Contains(measure)) key = std::string("serverdata_") + measure;
  }
  // A page may have fewer measure labels than sides. Without a known measure the label is emptied,
  // or it would keep the text of the previous account.
  if (side < measures.size())
    ExtensionMethods::SafeSetText(measures[side], key.empty() ? "" : ExtensionMethods::Translate(key));
}

void WindowServerData::Choose(Message choice) {
  ExtensionsBase::Reaction(StaticType::UI, choice, {shown_});
  if (onScreen) Close();  // unless the choice has led to another page already
}

void WindowServerData::Describe(engine::Type& type) {
  type.Field("serverView", &WindowServerData::serverView);
  type.Field("localView", &WindowServerData::localView);
  type.Field("message", &WindowServerData::message);
  type.Field("measures", &WindowServerData::measures);
  type.Field("nextButton", &WindowServerData::nextButton);
}
ENGINE_TYPE(WindowServerData)

}  // namespace Morvik
