/*
 * Links the local player's choice of a message to the alerts that his side sees. A BattleMessage
 * goes out as a net event with the view id of his unit. Such an event coming in becomes an alert
 * over the unit that sent it, so sending alone draws nothing here. The last alert and its moment
 * are kept by view id, which limits how often a unit can show one and lets a new alert replace the
 * old.
 */
#include "projects/skelvane/screens/messages/QuickMessages.h"

#include <algorithm>

#include "combat/interaction/LocalUnit.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "core/services/StaticType.h"
#include "data/references/ReferenceType.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/Transform.h"
#include "online/connector/IConnector.h"
#include "online/connector/NetEvent.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/screens/messages/ItemMessageAlert.h"
#include "projects/skelvane/screens/messages/ReferenceMessage.h"
#include "ui/lists/UIItemType.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

void QuickMessages::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void QuickMessages::Reaction(Message message, const Params& parameters) {
  if (message == Message::BattleMessage) Send(parameters.Get<std::string>());
  if (message == Message::NetMessageReceive && parameters.Get<NetEvent>() == NetEvent::QuickMessage)
    Show(parameters.Get<IUnitController>(), parameters.Get<std::string>());
}

void QuickMessages::Send(const std::string& id) {
  IUnitController* unit = LocalUnit::Current();
  auto* connector = OptionalServices::Connector();
  if (unit && connector && !unit->HasAbilityEffect(ItemId::muzzle))
    connector->SendNetEvent(NetEvent::QuickMessage, {unit->ViewID(), id});
}

void QuickMessages::Show(IUnitController* sender, const std::string& id) {
  IUnitController* own = LocalUnit::Current();
  // Without a current local unit there is no side to compare with, so nothing is shown.
  if (!object->IsActive() || !own || !sender || !sender->IsActive() || sender->Team() != own->Team()) return;
  const auto records =
      ExtensionsBase::GetRefs<ReferenceMessages>(ReferenceType::Messages)->GetMessagesByTeam(sender->Team());
  const auto record = std::ranges::find(records, id, [](ReferenceMessage* known) { return known->Id(); });
  // An id that the sender's team doesn't have is dropped before shown_ is touched, so it starts no
  // pause.
  if (record == records.end()) return;

  const float now = engine::Client::Current().clock.Now();
  const Shown* last = shown_.find(sender->ViewID());
  // With a pause of 0.5, a message shown at 10.0 blocks one at 10.4 but not one at 10.5. A blocked
  // one leaves the moment as it was, so repeated tries don't prolong the pause.
  if (last && now < last->moment + pause) return;
  if (last && last->alert) last->alert->DestroySelf();
  shown_.set(sender->ViewID(), {ExtensionMethods::Create<ItemMessageAlert>(
                                    UIItemType::ItemMessageAlert, transform, {*record, sender->Transform()}),
                                now});
}

void QuickMessages::Describe(engine::Type& type) { type.Field("pause", &QuickMessages::pause); }
ENGINE_TYPE(QuickMessages)

}  // namespace Morvik
