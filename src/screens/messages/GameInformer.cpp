/*
 * Stores notices by type and hands out the most urgent of a type on request. Create queues first
 * and announces afterwards; GetNext removes what it returns.
 */
#include "screens/messages/GameInformer.h"

#include <algorithm>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "screens/messages/GameNotification.h"

namespace Morvik {

bool GameInformer::HasNext(const std::string& type) {
  const auto* queue = dict_.find(type);
  return queue && !queue->empty();
}

GameNotification* GameInformer::GetNext(const std::string& type) {
  if (!HasNext(type)) return nullptr;
  auto& queue = *dict_.find(type);
  // Among equals min_element finds the earliest: of priorities 2, 1, 1 the second is taken, then
  // the third.
  const auto first =
      std::ranges::min_element(queue, {}, [](GameNotification* notice) { return notice->Priority(); });
  GameNotification* next = *first;
  queue.erase(first);
  return next;
}

void GameInformer::Create(const std::string& type, int32_t priority, const Params& paramters) {
  // Only for a new type, since set would replace a queue with waiting notices.
  if (!dict_.find(type)) dict_.set(type, {});
  dict_.find(type)->push_back(New<GameNotification>(type, priority, paramters));
  // Comes after the push, because a banner may call GetNext while it handles this message.
  ExtensionsBase::Reaction(StaticType::UI, Message::GameNotificationAdded);
}

void GameInformer::ClearQueue() { dict_.clear(); }

ENGINE_TYPE(GameInformer)

}  // namespace Morvik
