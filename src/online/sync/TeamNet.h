#pragma once

#include <cstdint>
#include <vector>

#include "engine/objects/Object.h"
#include "engine/objects/Ref.h"

namespace Morvik {

class INetPlayer;

// A team of a running match, as the game's rules keep it.
class TeamNet : public engine::Object {
 public:
  explicit TeamNet(int32_t id = 0) : id_(id) {}

  int32_t ID() const { return id_; }
  void SetID(int32_t id) { id_ = id; }
  std::vector<Ref<INetPlayer>>& Players() { return players_; }
  int32_t Score() const { return score_; }
  void SetScore(int32_t score) { score_ = score; }

 private:
  int32_t id_;
  std::vector<Ref<INetPlayer>> players_;
  int32_t score_ = 0;
};

}  // namespace Morvik
