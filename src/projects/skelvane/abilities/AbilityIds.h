/*
 * Gives one shared string to each id that code compares or looks up, in three namespaces by what
 * the id names. Ids are matched as whole text, so changing one letter cuts the code off from
 * records that carry the old spelling. The same name often stands in both AbilityId and LogicId
 * with different text: fear is ability.maniac.fear in one and settings.fear in the other. Both are
 * strings, so the compiler accepts the wrong one and the comparison just fails.
 */
#pragma once

#include <string>

// The ids of the abilities, items and logics that the code gives a meaning to. They are strings rather than
// views so that the checks of every tenth of a second allocate nothing.

// Abilities, by the ids of their records.
namespace Morvik::AbilityId {

// The name leaves out the miniGame part of the id, so the text cannot be rebuilt from the name.
inline const std::string alert = "ability.survivor.miniGame.alert";
inline const std::string cage = "ability.survivor.miniGame.cage";
inline const std::string concentration = "ability.survivor.concentration";
inline const std::string fromTheCorner = "ability.survivor.fromTheCorner";
inline const std::string healing = "ability.survivor.healing";
inline const std::string inspiration = "ability.survivor.miniGame.inspiration";
inline const std::string interaction = "ability.survivor.miniGame.interaction";
inline const std::string monkery = "ability.survivor.monkery";
// Has no constant of the same name in LogicId; nor have interaction, respawn, hunting and
// toxicity.
inline const std::string propertyDamage = "ability.survivor.propertyDamage";
inline const std::string respawn = "ability.survivor.respawn";
inline const std::string sprint = "ability.survivor.sprint";

inline const std::string ambre = "ability.maniac.miniGame.ambre";
inline const std::string drink = "ability.maniac.drink";
inline const std::string favorite = "ability.maniac.favorite";
inline const std::string fear = "ability.maniac.fear";
inline const std::string frighten = "ability.maniac.frighten";
inline const std::string headStrike = "ability.maniac.headStrike";
inline const std::string hunting = "ability.maniac.hunting";
inline const std::string infection = "ability.maniac.infection";
inline const std::string memories = "ability.maniac.memories";
inline const std::string ownBlood = "ability.maniac.ownBlood";
inline const std::string pursuit = "ability.maniac.miniGame.pursuit";
inline const std::string teleport = "ability.maniac.teleport";
inline const std::string toxicity = "ability.maniac.toxicity";
inline const std::string vomit = "ability.maniac.vomit";

}  // namespace Morvik::AbilityId

// Items. The id of an item is also that of its logic, of its effect and of its model.
namespace Morvik::ItemId {

// Using it plays the start sound of its ability, in UnitInventory::Use.
inline const std::string bodyArmor = "items.bodyArmor";
inline const std::string club = "items.club";
inline const std::string dynamite = "items.dynamite";
// Like the pda, it stays in the inventory after a use, even when its usages have run out.
inline const std::string headphones = "items.headphones";
inline const std::string lockpicks = "items.lockpicks";
// Leaves the inventory on its first use, however many usages are left.
inline const std::string money = "items.money";
inline const std::string muzzle = "items.muzzle";
inline const std::string nomadrenaline = "items.nomadrenaline";
inline const std::string nomadYellow = "items.nomadYellow";
inline const std::string painkiller = "items.painkiller";
inline const std::string pda = "items.pda";
inline const std::string sedative = "items.sedative";
inline const std::string ticket = "items.ticket";
inline const std::string transponder = "items.transponder";
inline const std::string trap = "items.trap";

}  // namespace Morvik::ItemId

// The logics of abilities. Effects, channeling and coroutines go by these ids too.
namespace Morvik::LogicId {

// The logic id runs the prefix and the name together, miniGameAlert, where the ability id has two
// parts, miniGame.alert. Putting "settings." before the last part of an ability id would give
// settings.alert and find nothing.
inline const std::string alert = "settings.miniGameAlert";
// No ability id above has this name; the same holds for eavesdrop, lastManStanding, ram and
// woodCutter.
inline const std::string alertMan = "settings.miniGameAlertMan";
// Spelled MG here and in pursuit, but miniGame in the matching ability ids, so a text search for
// one misses the other.
inline const std::string ambre = "settings.MGAmbre";
inline const std::string cage = "settings.miniGameCage";
inline const std::string concentration = "settings.concentration";
inline const std::string drink = "settings.drink";
inline const std::string eavesdrop = "settings.eavesdrop";
inline const std::string favorite = "settings.favorite";
inline const std::string fear = "settings.fear";
inline const std::string frighten = "settings.frighten";
inline const std::string fromTheCorner = "settings.fromTheCorner";
inline const std::string headStrike = "settings.headStrike";
inline const std::string healing = "settings.healing";
inline const std::string infection = "settings.infection";
inline const std::string inspiration = "settings.miniGameInspiration";
inline const std::string lastManStanding = "settings.lastManStanding";
inline const std::string memories = "settings.memories";
inline const std::string monkery = "settings.monkery";
inline const std::string ownBlood = "settings.ownBlood";
inline const std::string pursuit = "settings.MGPursuit";
inline const std::string ram = "settings.ram";
inline const std::string sprint = "settings.sprint";
inline const std::string teleport = "settings.teleport";
inline const std::string vomit = "settings.vomit";
inline const std::string woodCutter = "settings.woodCutter";

}  // namespace Morvik::LogicId
