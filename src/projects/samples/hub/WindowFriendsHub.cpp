/*
 * Shows the invites and the friends as one list and sends a request for an id that is typed. Each
 * update from Friends runs Draw, which matches both maps of rows against the current entries: rows
 * without an entry go, new entries get a row, and the rest are updated in place.
 */
#include "projects/samples/hub/WindowFriendsHub.h"

#include <cstdint>

#include "core/helpers/ExtensionMethods.h"
#include "engine/device/Input.h"
#include "engine/objects/Text.h"
#include "engine/scene/Client.h"
#include "online/friends/Friends.h"
#include "online/friends/FriendsActionType.h"
#include "online/friends/IInvite.h"
#include "online/players/IPlayer.h"

namespace Morvik::Samples {

namespace {

// One row for each entry. Rows that stay are kept: one of their buttons may be held.
template <class Row, class Entry>
void Match(engine::Map<std::string, Ref<Row>>& rows, engine::Map<std::string, Ref<Entry>>& entries,
           UIItemType type, engine::Transform* parent, int32_t& place) {
  // The loop walks a copy, because it erases from the map itself.
  for (const auto& [id, row] : engine::Map(rows)) {
    if (entries.contains(id)) continue;
    row->DestroySelf();
    rows.erase(id);
  }
  for (const auto& [id, entry] : entries) {
    if (!rows.contains(id)) rows.set(id, ExtensionMethods::Create<Row>(type, parent, {entry.Get()}));
    // The place runs on from one call to the next: with two invites and three friends, the invites
    // take 0 and 1 and the friends 2 to 4.
    rows[id]->transform->SetSiblingIndex(place++);
    rows[id]->UpdateItem(entry);
  }
}

}  // namespace

void WindowFriendsHub::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  // The window can be shown more than once. Without the removal each showing would add one more
  // Draw to every update.
  Friends::Me()->OnUpdateUI().RemoveAll(this);
  Friends::Me()->OnUpdateUI().Add(this, &WindowFriendsHub::Draw);
  Draw(0);
}

void WindowFriendsHub::Draw(float) {
  int32_t count = 0;
  Match(invites_, Friends::Me()->Invites(), UIItemType::ItemFriendInvite, rows, count);
  Match(friends_, Friends::Me()->Friends(), UIItemType::ItemFriend, rows, count);
  empty->SetActive(count == 0);
}

void WindowFriendsHub::Add() {
  // An id typed as " ab1 " goes out as "AB1", and one of nothing but spaces is not sent.
  const std::string id = engine::Text::ToUpper(engine::Text::Trim(input->Text()));
  if (id.empty()) return;
  Friends::Publish({FriendsActionType::PlayerAddFriendRequest, id});
  input->SetText("");
}

void WindowFriendsHub::OnTyped() {
  const auto& keys = engine::Client::Current().Of<engine::Input>();
  if (keys.WasPressed(engine::Key::Enter) || keys.WasPressed(engine::Key::KeypadEnter)) Add();
}

void WindowFriendsHub::Describe(engine::Type& type) {
  type.Field("input", &WindowFriendsHub::input);
  type.Field("rows", &WindowFriendsHub::rows);
  type.Field("empty", &WindowFriendsHub::empty);
  type.Method("Add", &WindowFriendsHub::Add);
  type.Method("OnTyped", &WindowFriendsHub::OnTyped);
}
ENGINE_TYPE(WindowFriendsHub)

}  // namespace Morvik::Samples
