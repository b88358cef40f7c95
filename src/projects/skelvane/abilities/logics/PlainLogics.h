#pragma once

#include "economy/bonuses/TimeBonusSettings.h"

namespace Morvik {

// The logics that only keep the time, the cooldown and the counters of their ability. What the ability does
// is done by its unit when the logic begins, or by whoever asks the unit whether it has the ability.

class TimeBonusAndrenalineSettings : public TimeBonusSettings {};
class TimeBonusAuraIronWill : public TimeBonusSettings {};
class TimeBonusAuraSpiderSense : public TimeBonusSettings {};
class TimeBonusBodyArmor : public TimeBonusSettings {};
class TimeBonusCageDamage : public TimeBonusSettings {};
class TimeBonusDynamite : public TimeBonusSettings {};
class TimeBonusEavesdrop : public TimeBonusSettings {};
class TimeBonusFastResqueTarget : public TimeBonusSettings {};
class TimeBonusHeadphones : public TimeBonusSettings {};
class TimeBonusIronWill : public TimeBonusSettings {};
class TimeBonusMGCageDamage : public TimeBonusSettings {};
class TimeBonusMGCageUpgrade : public TimeBonusSettings {};
class TimeBonusMGInteraction : public TimeBonusSettings {};
class TimeBonusMoney : public TimeBonusSettings {};
class TimeBonusMonkery : public TimeBonusSettings {};
class TimeBonusNOMADrenaline : public TimeBonusSettings {};
class TimeBonusNimbleSettings : public TimeBonusSettings {};
class TimeBonusPDA : public TimeBonusSettings {};
class TimeBonusPainkiller : public TimeBonusSettings {};
class TimeBonusPerfectHearing : public TimeBonusSettings {};
class TimeBonusPerfectInteraction : public TimeBonusSettings {};
class TimeBonusPickLockSettings : public TimeBonusSettings {};
class TimeBonusRam : public TimeBonusSettings {};
class TimeBonusRepairInjured : public TimeBonusSettings {};
class TimeBonusSedative : public TimeBonusSettings {};
class TimeBonusSpiderSense : public TimeBonusSettings {};
class TimeBonusTicket : public TimeBonusSettings {};
class TimeBonusToxicity : public TimeBonusSettings {};
class TimeBonusTrap : public TimeBonusSettings {};
class TimeBonusVitality : public TimeBonusSettings {};
class TimeBonusVomit : public TimeBonusSettings {};
class TimeBonusWoodCutter : public TimeBonusSettings {};
class TimeBonusWoodWorker : public TimeBonusSettings {};

}  // namespace Morvik
