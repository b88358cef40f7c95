#pragma once

#include <optional>
#include <vector>

#include "engine/objects/Params.h"

namespace Morvik {

// Lines of the match's log that wait until the player has read the one before them. Each is a payload of
// InformerShow.
class WaitingNews {
 public:
  static constexpr float glance = 1.2f;  // seconds, in which a line can be noticed but hardly read

  // It takes the place of one that says the same, or less: that the last part of an objective is done.
  void Add(const Params& line);
  // Takes out bad news first, above all those about this very moment, then what stays longer, then the
  // oldest. What is over by now or has waited for too long is no news any more.
  std::optional<Params> Take();
  // Whether the line that has been shown for so many seconds makes room: it has been read and another waits,
  // or bad news about this moment can't wait for that, or it was such news and is over. What `leavesWhenOver`
  // does so at once, and so does every line for one that interrupts it.
  bool CanReplace(const Params& shown, float seconds) const;
  // Whether one waits that `comesAtOnce`, in place of what is shown.
  bool Interrupts(const Params& shown) const;
  void Clear() { lines_.clear(); }

 private:
  struct Entry {
    Params line;
    float since;
  };

  std::vector<Entry> lines_;
};

}  // namespace Morvik
