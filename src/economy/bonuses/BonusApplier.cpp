/*
 * Runs the timed bonuses of one unit, with one logic object for each bonus id in bonuses_.
 * StartBonus creates the logic on first use through GetLogic and CreateBonusLogic, and later
 * starts use the same object again. The other calls for a single id ask GetLogic without creating,
 * so they do nothing for a bonus that was never started. Stop and Destroy go through the whole map
 * and leave its entries in place.
 */
#include "economy/bonuses/BonusApplier.h"

#include <string_view>

#include "engine/graphics/Texture.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"

namespace Morvik {

namespace {

// By name, since the abilities belong to a game.
constexpr std::pair<std::string_view, std::string_view> logicClasses[] = {
    {"magnet", "TimeBonusMagnet"},
    {"radius", "TimeBonusRadius"},
    {"speed", "TimeBonusSpeed"},
    {"x2", "TimeBonusX2"},
    {"shield", "TimeBonusShield"},
    {"settings.favorite", "TimeBonusFavorite"},
    {"settings.MGPursuit", "TimeBonusPursuit"},
    {"settings.eavesdrop", "TimeBonusEavesdrop"},
    {"settings.vitality", "TimeBonusVitality"},
    {"settings.respawn", "TimeBonusRespawnSettings"},
    {"settings.woodWorker", "TimeBonusWoodWorker"},
    {"settings.teleport", "TimeBonusTeleport"},
    {"settings.toxicity", "TimeBonusToxicity"},
    {"settings.hunting", "TimeBonusHuntingSettings"},
    {"settings.propertyDamage", "TimeBonusPropertyDamage"},
    {"settings.ram", "TimeBonusRam"},
    {"settings.nimble", "TimeBonusNimbleSettings"},
    {"items.lockpicks", "TimeBonusLockpicks"},
    {"settings.picklock", "TimeBonusPickLockSettings"},
    {"settings.healing", "TimeBonusHealingSettings"},
    {"settings.memories", "TimeBonusMemories"},
};

}  // namespace

TimeBonusLogic* BonusApplier::CreateBonusLogic(const std::string& bonus) {
  for (const auto& [id, name] : logicClasses) {
    if (id != bonus) continue;
    // The class is looked up by its name at run time, so a missing class gives null here instead
    // of a link error. The names in the table must match the registered ones exactly.
    const engine::Type* type = engine::Type::Find(name);
    return type && type->CanMake() ? As<TimeBonusLogic>(type->New()) : nullptr;
  }
  return nullptr;
}

TimeBonusLogic* BonusApplier::GetLogic(const std::string& bonus, bool autoCreate) {
  // A failed creation is stored as null too. The id then counts as contained, so its class isn't
  // looked up again, and Stop and Destroy log it.
  if (autoCreate && !bonuses_.contains(bonus)) bonuses_.set(bonus, CreateBonusLogic(bonus));
  const Ref<TimeBonusLogic>* stored = bonuses_.find(bonus);
  TimeBonusLogic* logic = stored ? stored->Get() : nullptr;
  if (!logic) return nullptr;
  // Set on each request, because SetBonusActor may have changed the actor since the logic was
  // created.
  logic->SetBonusApplier(this);
  logic->BonusActor = actor_;
  return logic;
}

bool BonusApplier::IsActive() {
  for (auto [id, logic] : bonuses_) {
    // Entries can be null after a failed creation, hence the first check.
    if (logic && logic->Active) return true;
  }
  return false;
}

TimeBonusLogic* BonusApplier::StartBonus(const std::string& bonus, const Params& parameters) {
  TimeBonusLogic* logic = GetLogic(bonus, true);
  if (!logic) return nullptr;
  // The icon is set before Start, so that the logic already has it when it begins.
  logic->Sprite = parameters.Get<engine::Sprite>();
  // Ends a run that is still going before the new one begins. It is also called on a logic that
  // was just created, so Stop must cope with a bonus that never started.
  logic->Stop(actor_, {});
  logic->Start(actor_, parameters);
  return logic;
}

void BonusApplier::TryStopBonus(const std::string& id, IBonusActor* actor, const Params& parameters) {
  TimeBonusLogic* logic = GetLogic(id, false);
  // Stops only a bonus in effect, and with the caller's actor and parameters, whereas Stop uses
  // actor_ and empty ones.
  if (logic && logic->Active) logic->Stop(actor, parameters);
}

template <class Function>
void BonusApplier::ForEachLogic(Function function) {
  for (auto [id, stored] : bonuses_) {
    if (TimeBonusLogic* logic = stored) {
      function(logic);
    } else {
      engine::Log::Error(engine::Text::Format("TimeBonusLogic is null {0}", id));
    }
  }
}

void BonusApplier::Stop() {
  ForEachLogic([&](TimeBonusLogic* logic) { logic->Stop(actor_, {}); });
}

void BonusApplier::Destroy() {
  ForEachLogic([](TimeBonusLogic* logic) { logic->Destroy(); });
}

void BonusApplier::IncrementCount(const std::string& bonus, int32_t delta) {
  if (TimeBonusLogic* logic = GetLogic(bonus, false)) logic->IncrementCount(delta);
}

void BonusApplier::IncrementCounter(const std::string& bonus, int32_t delta) {
  if (TimeBonusLogic* logic = GetLogic(bonus, false)) logic->IncrementCounter(delta);
}

void BonusApplier::ResetCounter(const std::string& bonus) {
  if (TimeBonusLogic* logic = GetLogic(bonus, false)) logic->ResetCounter();
}

void BonusApplier::ResetStreak(const std::string& bonus) {
  if (TimeBonusLogic* logic = GetLogic(bonus, false)) logic->Streak = 0;
}

}  // namespace Morvik
