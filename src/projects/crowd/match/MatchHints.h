#pragma once

#include <string>

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"

namespace Morvik {

class PlayerCrowd;

// Tells a newcomer during a match what there is to do, and explains what he sees for the first time: the
// signs over other crowds, the towers, his place in the table. A hint stays as long as it takes to read it.
// If other news take its place before that, or what it is about goes away, it is told again at the next
// occasion.
class MatchHints : public BehaviourBase, public Subscriber {
 public:
  void Reaction(Message message, const Params& parameters) override;

 protected:
  void WhenStarted() override;
  void EachFrame() override;

 private:
  // What the player has around him.
  struct Sight {
    PlayerCrowd* mine = nullptr;
    PlayerCrowd* nearest = nullptr;         // of those whose sign he sees
    PlayerCrowd* close = nullptr;           // the same one, if he will see it for a while
    bool isDanger = false, isFull = false;  // a crowd near him
    bool isShielded = false;                // a crowd on the screen
    bool isTower = false;                   // on the screen
    bool isOwnTower = false;                // the same, and he has taken it
    bool hasDrowned = false;                // one of his people, just now
    bool isBehind = false;  // he has far fewer people than others, and the arrow leads to more
    bool hasLostMost = false;
    bool isMissed = false;  // his people run over a bonus that their leader doesn't reach
  };
  struct Hint {
    const char* key;
    bool (*isDue)(const Sight& sight);
    bool (*isOver)(const Sight& sight) = nullptr;  // it would be wrong now
    const char* same = nullptr;                    // the hint whose place it takes: he needs only one of them

    std::string Record() const;  // which keeps whether the player has read it
  };
  static const Hint hints[];

  void Update();
  Sight Look();
  static const Hint* FirstDue(const Sight& sight);
  void Tell(const Hint* hint);
  void Finish();

  const Hint* told_ = nullptr;  // on the screen
  float readAt_ = 0;            // game time when the player has read it
  int32_t mostPeople_ = 0;      // whom his crowd has had in this match
  bool isMatch_ = false;
  float looksAt_ = 0;  // game time of the next look around
};

}  // namespace Morvik
