/*
 * Puts the hub before two answers of the backend that the player has to be told about: a call that
 * is refused and a call that stays unanswered. Each test fills the account, provokes the answer,
 * lets time pass and then reads the window that has opened.
 */
#include "economy/boxes/DataLootBoxUniversal.h"
#include "economy/resources/DataResource.h"
#include "online/backend/IServer.h"
#include "tests/projects/skelvane/screens/HubClient.h"

namespace Morvik {
namespace {

TEST(HuntRefusal, WhatTheServerDoesNotAcceptIsToldWithAllThatChanges) {
  const engine::ExpectedError error("There is no such function");
  HubClient client;
  client.Give("resources.soft", 300);
  // A purchase that only this device knows of.
  client.Resource("resources.soft")->Set(100);
  // The coins were cut from 300 to 100 and this box was added on the device alone. Undoing both
  // gives the words below: 300 − 100 is +200 coins, and the box goes again, −1.
  ExtensionsBase::GetData<DataLootBoxUniversal>(ReferenceType::LootBoxes, "lootboxes.1")->TestReward(1);
  BehaviourBase::Server()->RunScript("BuyWhatNobodySells", {New<Dictionary>()});
  client.Run(1);
  EXPECT_EQ(client.Resource("resources.soft")->Value(), 300);
  EXPECT_EQ(client.driver.Text("Mishap/Headline"), "Not accepted");
  EXPECT_EQ(client.driver.Text("Mishap/Advice"),
            "The server didn't accept something that was done on this device. It has been undone: "
            "Coins +200, Strongbox −1.");
  client.TakePictures("hunt-refused");
}

TEST(HuntRefusal, ABoxThatTheServerIsSlowToOpenIsPromised) {
  HubClient client;
  DataLootBoxUniversal* box = client.GiveBoxes("lootboxes.0", 1);
  client.Of<engine::Backend>().line.trouble = [](const engine::BackendLine::Call& call) {
    // Silence falls on this one call; the others get a Trouble with isSilent false.
    return engine::BackendLine::Trouble{.isSilent = call.name == "OpenLootBox"};
  };
  client.Open(Page::LootBoxProcessing, box);
  client.Run(16);  // until the notice that the server can't be reached has gone
  EXPECT_TRUE(client.driver.Text("Alert(Clone)/Window/Question").starts_with("The server doesn't answer."));
  client.TakePictures("hunt-box-delayed");
  client.Tap("Alert(Clone)/Window/Answers/First");
  client.Tap("BoxOpening(Clone)/Collect");
  EXPECT_EQ(client.CurrentPage(), Page::Base);
  client.Of<engine::Backend>().line.trouble = nullptr;
}

}  // namespace
}  // namespace Morvik
