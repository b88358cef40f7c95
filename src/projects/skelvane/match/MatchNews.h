#pragma once

#include <cstdint>
#include <functional>
#include <string>

namespace Morvik {

class IUnitController;

// Lines in the log of the match about what has happened to a team, in the colour of good or bad news for the
// local player.
class MatchNews {
 public:
  // Of its player, without the mark of a bot, as below his portrait. Empty for none.
  static std::string NameOf(IUnitController* unit);

  static void GoodFor(int32_t team, const std::string& textKey);
  // The {0} in the text is the name of this unit's player.
  static void GoodFor(int32_t team, const std::string& textKey, IUnitController* about,
                      const std::function<bool()>& isOver = {});
  // About this very moment, until it is over.
  static void GoodFor(int32_t team, const std::string& textKey, const std::function<bool()>& isOver);
  // For an `isOver`: true from so many seconds on. It lets bad news come before what can wait.
  static std::function<bool()> After(float seconds);
  // For the hunter himself, while he can't move.
  static void HunterStunned(IUnitController* hunter, const std::string& textKey);
  // Only for a survivor who is still on his feet, and had better hurry. The {0} in the text is the value.
  static void WarnSurvivor(const std::string& textKey, const std::string& value = {},
                           const std::function<bool()>& isOver = {});
  // The same in the colour of good news.
  static void AdviseSurvivor(const std::string& textKey, const std::string& value,
                             const std::function<bool()>& isOver);
  // Neither good nor bad. It disappears as soon as it is over.
  static void Tell(const std::string& textKey, IUnitController* about, const std::function<bool()>& isOver);
};

}  // namespace Morvik
