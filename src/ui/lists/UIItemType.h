#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Kinds of list items. The name is also the file name of the item's template.
ENGINE_ENUM(
    UIItemType, int32_t,
    // Shared by all projects
    None = -1, ItemBattleChat = 0, ItemResult = 1, ItemTeamPlayer = 2, ItemDamageContext = 3, ItemUnit = 4,
    ItemShop = 5, ItemSetting = 6, ItemOption = 7, ItemOptionElement = 8, ItemTip = 9, InteractiveTimer = 10,
    ItemShopEquipment = 12, ItemShopBattle = 13, ItemStackElement = 14, ItemWindowSelectItem = 15,
    ItemLoginContext = 16, ItemFrag = 17, ItemMap = 18, ItemButtonContext = 19, ItemCustomizationSlot = 20,
    ItemQuest = 21, ItemWeaponBattle = 22, ItemWaiting = 23, ItemSkin = 24, ItemContext = 25,
    ItemPlayerInfo = 26, ItemAlert = 27, ItemPrice = 28, ItemLocalization = 29, ItemBuffInfo = 30,
    ItemAbility = 31, ItemLootBox = 32, ItemSocialNetwork = 33, ItemLootBoxReward = 34,
    ItemAbilityPassive = 35, ItemAbilityMenu = 36, ItemPlayerLoadInfo = 37, ItemSmallResult = 38,
    ItemFriend = 39, ItemFriendInvite = 40, ItemShopAction = 41, ItemMapInteractive = 42,
    ItemMapLevelButton = 43, ItemInventory = 44, ItemInventorySlot = 45, ItemInventoryStorageSlot = 46,
    ItemInventoryWorkshopSlot = 47, ItemInventoryBattleSlot = 48, ItemMessage = 49, ItemPriceInfo = 50,
    ItemShopGift = 51, ItemLevelState = 52, ItemInventoryGift = 53, ItemUnitUpgrade = 54, ItemPlacer = 55,
    ItemImage = 56, ItemAttempt = 57, ItemPurchaseInfo = 58,
    // Merge
    ItemBoostIcon = 101, ItemResource = 102, ItemSpecButton = 103, ItemExperience = 104, ItemShopUnit = 105,
    ItemShopOthers = 106, ItemCharacterView = 107, ItemSpawn = 108, ItemSlot = 109, ItemSlotsRow = 110,
    ItemUnitSpawn = 111, ItemEquipmentIcon = 112, ItemParameterView = 113, ItemAwardIcon = 114,
    ItemPriceView = 115, ItemLevelUpAward = 116, ItemWay = 117, ItemRandomBonus = 118, ItemQuestView = 119,
    ItemBoostShop = 120, ItemSpecialGift = 121, ItemRequirement = 122, ItemSpin = 123, ItemShopTycoon = 124,
    ItemPriceVerticalView = 125, ItemShopBoost = 126, ItemHeader = 127, ItemTop = 128, ItemShopGem = 129,
    ItemParamView = 130, ItemBannerVerticalView = 131, ItemPriceQuestView = 132, ItemPriceTycoonView = 133,
    ItemPriceViewUnit = 134, ItemPriceViewConverter = 135, ItemPriceViewExchange = 136,
    ItemPriceViewGem = 137, ItemPriceViewEarningPink = 138, ItemPriceViewEarningGreen = 139,
    ItemRewardPlace = 140, ItemLevelReward = 141, ItemRewardQuest = 142, ItemLevel = 143, ItemTopOur = 144,
    ItemPriceViewUnitGem = 145, ItemPriceViewUnitADS = 146, ItemEarningView = 147, ItemPriceOthersView = 148,
    ItemPriceViewBoostShop = 149, ItemPriceViewGetBoost = 150, ItemGrid = 151, ItemEarningViewC = 152,
    ItemColor = 153, ItemMessageButton = 154, ItemMessageAlert = 155, ItemFriendSlot = 156,
    ItemFriendList = 157, ItemLanguage = 158,
    // Weapons
    ItemWeaponShop = 201,
    // Crowd
    ItemCube = 301, ItemOfferView = 302, ItemRankView = 302, ItemObject = 303, ItemSkinInformer = 304,
    ItemTopRating = 305, ItemContextPlayer = 306, ItemBattleTopRating = 307, ItemTimeBonus = 401,
    ItemNearBonus = 402, ItemEvent = 403, ItemTopEvent = 404,
    // Hero
    ItemLevelSkin = 501, ItemLevelSkinInfo = 502, ItemSkinOffer = 503, ItemDailyBonus = 504, ItemTower = 505,
    ItemTowerInformer = 506, ItemSpriteEmotion = 507, ItemTextEmotion = 508, ItemUnitListInfo = 509,
    ItemUnitInfo = 510, ItemWeaponHero = 511, ItemCoin = 512,
    // Farm and text game
    ItemPlant = 601, ItemPickPlant = 602, ItemPopup = 603, ItemCropsLevel = 604, ItemSilo = 605,
    ItemPickPlantC = 606, ItemChain = 607, ItemMenu = 608, ItemFundo = 609, ItemTextBox = 610, ItemLink = 611,
    // Skelvane
    ItemMiniGameCage = 801, ItemMiniGameNumbers = 802, ItemHintInfo = 803, ItemMiniGameCageDamage = 804,
    ItemMiniGameBoat = 805, ItemMGCageUpgrade = 806, ItemRewardInfo = 807, ItemLootRewardInfo = 808,
    ItemMiniGameCageEscapeTool = 809, ItemUnitStates = 810, ItemMGCloud = 811, ItemBiography = 812,
    // Development
    ItemDevLevel = 901)

}  // namespace Morvik
