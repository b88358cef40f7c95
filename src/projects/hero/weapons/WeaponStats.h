#pragma once

namespace Morvik {

class ReferenceWeaponHero;
class Settings;

// The stats of a weapon at the grade that the hero has now.
Settings* StatsInPlay(ReferenceWeaponHero* weapon);

}  // namespace Morvik
