/*
 * Builds the lines that tell the local player what has happened and sends them to the UI as
 * InformerShow messages. The public methods differ in who sees a line, its colour and how it ends,
 * and pass through ShowAs or ShowSurvivor, except Tell, which fills in its own line. The colour
 * depends on the local unit's team, so the same call can be good news on one device and bad on
 * another.
 */
#include "projects/skelvane/match/MatchNews.h"

#include "combat/interaction/LocalUnit.h"
#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "engine/objects/Text.h"
#include "engine/scene/Client.h"
#include "media/colors/IColorScheme.h"
#include "online/players/IPlayer.h"
#include "online/players/PlayerNames.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "ui/displays/InformerLine.h"
#include "units/controllers/IUnitController.h"
#include "units/controllers/UnitCondition.h"

namespace Morvik {

namespace {

// In seconds. Those of noises would else come first until this is no news any more.
constexpr float beforeNoises = 8;

void Show(const InformerLine& line) {
  ExtensionsBase::Reaction(StaticType::UI, Message::InformerShow, line.Payload());
}

// In the colour of good or bad news.
void ShowAs(int32_t goodFor, const std::string& textKey, const std::string& name,
            const std::function<bool()>& isOver, bool comesAtOnce = false) {
  IUnitController* player = LocalUnit::Current();
  IColorScheme* colors = BehaviourBase::ColorScheme();
  // Without a local unit there is no side to take, so the line is dropped.
  if (!player || !colors) return;
  Show({.textKey = textKey,
        .color = player->Team() == goodFor ? colors->Positive() : colors->Negative(),
        .seconds = beforeNoises,
        .name = name,
        .isOver = isOver,
        .comesAtOnce = comesAtOnce});
}

void ShowSurvivor(const std::string& textKey, const std::string& value, bool isGood,
                  const std::function<bool()>& isOver = {}) {
  IUnitController* player = LocalUnit::Current();
  IColorScheme* colors = BehaviourBase::ColorScheme();
  // The hunter gets none of these lines, whatever their colour.
  if (!player || !colors || player->Team() != HuntTeams::survivors) return;
  if (player->Player() && player->Player()->IsWalking())
    Show({.textKey = textKey,
          .color = isGood ? colors->Positive() : colors->Negative(),
          .seconds = 4,
          .name = value,
          .isOver = isOver});
}

}  // namespace

// The mark is cut out before the name is prepared for markup. A unit without a player gives an
// empty name, just like no unit.
std::string MatchNews::NameOf(IUnitController* unit) {
  IPlayer* player = unit ? unit->Player() : nullptr;
  return player ? PlayerNames::InMarkup(engine::Text::Replace(player->Name(), "(AI)", "")) : "";
}

void MatchNews::GoodFor(int32_t team, const std::string& textKey) { ShowAs(team, textKey, "", {}); }

void MatchNews::GoodFor(int32_t team, const std::string& textKey, IUnitController* about,
                        const std::function<bool()>& isOver) {
  ShowAs(team, textKey, NameOf(about), isOver);
}

void MatchNews::GoodFor(int32_t team, const std::string& textKey, const std::function<bool()>& isOver) {
  ShowAs(team, textKey, "", isOver);
}

std::function<bool()> MatchNews::After(float seconds) {
  // The end is fixed when After is called, not when the line is shown. Called at 100 with 3
  // seconds, it turns true once the clock has passed 103.
  return [end = engine::Client::Current().clock.Now() + seconds] {
    return engine::Client::Current().clock.Now() > end;
  };
}

void MatchNews::HunterStunned(IUnitController* hunter, const std::string& textKey) {
  // The condition is asked after this method has returned, so it holds a Link and not the bare
  // pointer. A hunter who no longer exists counts as over.
  const auto isOver = [hunter = Link<IUnitController>(hunter)] {
    return !hunter || !hunter->HasCondition({UnitCondition::Stun});
  };
  // Good for the survivors means that the hunter reads it in the colour of bad news. It comes at
  // once, since a stun may soon be over.
  ShowAs(HuntTeams::survivors, textKey, "", isOver, true);
}

void MatchNews::WarnSurvivor(const std::string& textKey, const std::string& value,
                             const std::function<bool()>& isOver) {
  ShowSurvivor(textKey, value, false, isOver);
}

void MatchNews::AdviseSurvivor(const std::string& textKey, const std::string& value,
                               const std::function<bool()>& isOver) {
  ShowSurvivor(textKey, value, true, isOver);
}

void MatchNews::Tell(const std::string& textKey, IUnitController* about,
                     const std::function<bool()>& isOver) {
  // White needs neither a team nor a colour scheme, so this line is sent even when there is no
  // local unit.
  Show({.textKey = textKey,
        .color = engine::Color::White(),
        .seconds = beforeNoises,
        .name = NameOf(about),
        .isOver = isOver,
        .leavesWhenOver = true});
}

}  // namespace Morvik
