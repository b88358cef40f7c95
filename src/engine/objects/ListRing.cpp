/*
 * Links lists into a circular ring in which a lone list points to itself, so entering and leaving
 * need no null checks.
 */
#include "engine/objects/ListRing.h"

#include "engine/scene/Client.h"

namespace engine {

void ListRing::JoinClient() {
  Client* client = Client::Find();
  if (next_ != this || !client) return;
  next_ = &client->lists;
  // Enters at the end, just before the client's own node.
  previous_ = next_->previous_;
  previous_->next_ = next_->previous_ = this;
}

void ListRing::EmptyAll() {
  while (next_ != this) {
    ListRing* list = next_;
    // Leaving first lets the loop advance even if Empty destroys the list.
    list->Leave();
    list->Empty();
  }
}

size_t ListRing::CountAll() const {
  size_t count = 0;
  for (const ListRing* list = next_; list != this; list = list->next_) count += list->Living();
  return count;
}

void ListRing::Leave() {
  previous_->next_ = next_;
  next_->previous_ = previous_;
  next_ = previous_ = this;
}

}  // namespace engine
