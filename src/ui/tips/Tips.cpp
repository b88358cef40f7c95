/*
 * Loads all tips of a folder at the start and answers each GetTip message with a random one.
 * Requests and answers travel through the UI service, if there is one.
 */
#include "ui/tips/Tips.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/OptionalServices.h"
#include "engine/content/Resources.h"
#include "engine/objects/Type.h"
#include "ui/pages/IUI.h"
#include "ui/tips/TipEntity.h"

namespace Morvik {

void Tips::WhenStarted() {
  for (TipEntity* tip : engine::Resources::LoadAll<TipEntity>(TipEntitiesPath)) {
    tips.push_back(tip);
    // Of two typed tips with id 7, the dictionary keeps the one loaded first; the list above holds
    // both.
    if (tip->type != TipType::None && !tipDictionary.contains(tip->id)) tipDictionary.set(tip->id, tip);
  }
  if (IStatic* ui = OptionalServices::UI()) {
    // Both directions are needed: the UI hears SendTip from here, and this object hears GetTip
    // from the UI.
    AddSubscriber(ui);
    ui->AddSubscriber(this);
  }
}

ITipEntity* Tips::GetTip() { return ExtensionMethods::RandomElement(tips).Get(); }

// Tests for an empty list first, because Title is called on the drawn tip without a check.
std::string Tips::GetTipText() { return tips.empty() ? "" : GetTip()->Title(); }

void Tips::Reaction(Message message, const Params&) {
  if (message != Message::GetTip) return;
  engine::Log::Info("[Tips] get new tip comand come!", this);
  // Without tips the request gets no answer.
  if (ITipEntity* tip = GetTip()) Event(Message::SendTip, {tip});
}

void Tips::SaveInstance() { StaticContainer::Set(StaticType::Tips, this); }

void Tips::DeleteInstance() { StaticContainer::Set(StaticType::Tips, nullptr); }

std::string Tips::Description() { return "[Tips] " + object->name; }

void Tips::Describe(engine::Type& type) { type.Field("TipEntitiesPath", &Tips::TipEntitiesPath); }
ENGINE_TYPE(Tips)

}  // namespace Morvik
