#pragma once

#include <string>

namespace Morvik {

class IQuest;

// The words of an objective in the HUD's list, which say what can be done for it now.
class ObjectiveText {
 public:
  static std::string Name(IQuest* quest);
  // The line below the name: the next of its parts, or what its number means. Empty if the points say enough.
  static std::string Remark(IQuest* quest);
  // They also say what something costs now, or how long it takes, and change without a word from the
  // objective.
  static bool HasTerms(IQuest* quest);
  // The sign "UI/Icons/Ways/Boat" is called "map_sign_Boat". Empty for one without a name.
  static std::string SignName(const std::string& icon);
  // On some maps a text differs: "quests.fixMain.mountain" comes before "quests.fixMain".
  static std::string KeyOnThisMap(const std::string& key);
};

}  // namespace Morvik
