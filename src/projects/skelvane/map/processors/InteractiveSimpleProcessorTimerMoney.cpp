/*
 * Sells something for coins at the end of a countdown. GetAvailable lets in those who hold the
 * money item and can pay the price; TimerComplete then charges the first actor, hands over the
 * ticket if there is one, and starts the timer over for the next buyer.
 */
#include "projects/skelvane/map/processors/InteractiveSimpleProcessorTimerMoney.h"

#include "combat/interaction/IActor.h"
#include "combat/quests/IQuest.h"
#include "combat/quests/IQuestDispatcher.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/records/Data.h"
#include "economy/bonuses/IBonusApplier.h"
#include "economy/bonuses/TimeBonusLogic.h"
#include "engine/objects/Type.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/map/MapUnits.h"
#include "units/controllers/IAbilitiesController.h"
#include "units/controllers/IUnitController.h"
#include "units/controllers/IUnitInventory.h"

namespace Morvik {

int32_t InteractiveSimpleProcessorTimerMoney::CoinsOf(IUnitController* unit) {
  IBonusApplier* items = unit ? unit->BonusApplier() : nullptr;
  TimeBonusLogic* purse = items ? items->GetLogic(ItemId::money, false) : nullptr;
  // A missing unit or purse counts as 0 coins.
  return purse ? purse->Counter() : 0;
}

bool InteractiveSimpleProcessorTimerMoney::GetAvailable(IActor* actor) {
  IUnitController* unit = MapUnits::UnitOf(actor);
  return MapUnits::Holds(unit, ItemId::money) && CoinsOf(unit) >= money;
}

void InteractiveSimpleProcessorTimerMoney::TimerComplete(bool net) {
  IActor* buyer = FirstActor();
  if (!MapUnits::UnitOf(buyer)) {
    ReportNoActor(net, actors.empty() ? engine::Text::Format("actors is NULL {0}", false) : "actor is NULL");
    // Nobody is left to pay, so the sale is dropped without a completion event and the timer is
    // made ready again.
    ClearCoroutines();
    return ResetTimer();
  }
  // The charge comes before the ticket, since selling one raises the price.
  Charge(buyer->Owner());
  if (ticket) SellTicket(buyer);
  InteractiveSimpleProcessorTimer::TimerComplete(net);
  ResetTimer();
}

void InteractiveSimpleProcessorTimerMoney::Charge(IUnitController* buyer) {
  buyer->BonusApplier()->IncrementCounter(ItemId::money, -money);
  // The item goes with the last coin: 5 coins at a price of 5 leave 0 and use it up, while 8 leave
  // 3 and keep it.
  if (CoinsOf(buyer) == 0 && buyer->Inventory()) buyer->Inventory()->Use(ItemId::money);
}

void InteractiveSimpleProcessorTimerMoney::SellTicket(IActor* buyer) {
  // The price rises by at least 1, so with a roll of 1 it goes from 5 to 7. The quest text shows
  // the new price, even if no ticket can be given below.
  money += 1 + ExtensionMethods::GetRnd(2);
  IQuestDispatcher* quests = OptionalServices::QuestDispatcher();
  if (IQuest* quest = quests ? quests->GetQuestByID("quests.funicular.ui") : nullptr) {
    quest->SetCustomString(std::to_string(money));
  }

  auto* reference = ExtensionsBase::GetRef<ReferenceAbility>(ReferenceType::Abilities, ItemId::ticket);
  if (!reference || !buyer->Abilities()) return;
  buyer->Abilities()->AddAbility(ItemId::ticket, reference, 0);
  // Only the buyer's own client shows the message.
  if (buyer->IsMine()) {
    ExtensionsBase::Reaction(StaticType::UI, Message::GetItem, {buyer->Owner()->Data(), reference, true});
  }
}

void InteractiveSimpleProcessorTimerMoney::Describe(engine::Type& type) {
  type.Field("money", &InteractiveSimpleProcessorTimerMoney::money);
  type.Field("ticket", &InteractiveSimpleProcessorTimerMoney::ticket);
}
ENGINE_TYPE(InteractiveSimpleProcessorTimerMoney)

}  // namespace Morvik
