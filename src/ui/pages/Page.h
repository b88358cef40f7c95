#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Pages, each one screen of a game.
ENGINE_ENUM(Page, int32_t,
            // Framework, shooter, Skelvane
            None = 0, Login = 1, Base = 2, GameMode = 4, Loading = 5, Battle = 6, Result = 7, Settings = 8,
            ExitMenu = 9, ApplyExit = 10, Respawn = 11, Equipment = 12, CloakRoom = 13, PreLoading = 14,
            Inventory = 15, GlobalMap = 16, PrivacyPolicy = 17, ServerData = 18, BattleInfo = 19,
            Instagram = 20, Language = 20, Daily = 21, Levels = 22, Fail = 23, Tutorial = 24, Event = 25,
            Connection = 26, GameRules = 27, UpdateInfo = 28, LootBoxInfo = 29, LootBoxProcessing = 30,
            PurchaseBought = 31, LootBoxUnlocked = 32, BattleStartCounter = 33, Friends = 34, FriendsAdd = 35,
            NewUpdate = 36, Alert = 37, GetEnergy = 38, Workshop = 39, GiftInfo = 40, ADSOffer = 42,
            NewColor = 43,
            // Merge
            Main = 101, Shop = 102, Achievements = 103, Career = 104, RandomBonus = 105, GemShop = 106,
            CurrencyExchange = 107, NewResearch = 108, Roulette = 109, Congratulation = 110, Tournament = 111,
            LevelUp = 112, Boost = 113, Upgrade = 114, LoadingScreen = 115, SpeedBoost = 116,
            OfflineEarning = 117, BonusInfo = 118, UnitFreeUpgrade = 119, UnitFreeUpgradeWow = 120,
            TycoonBooster = 121, BoostShop = 122, Quests = 123, RateUs = 124, EditUserName = 127,
            CongratulatePrice = 128, CongratulationBoost = 129, CongratulationFeature = 130,
            CongratulationReward = 131, CongratulationRoulette = 132, CongratulationTop = 133,
            // Shops and trade
            WeaponsShop = 201, Workers = 301, PR = 302, Orders = 303, Store = 304, Suppliers = 305,
            Order = 306,
            // Crowd
            TimeInformer = 401, CongratulationUniversal = 402,
            // Farm
            PickPlant = 501, Crops = 502, Market = 503, SunResult = 504, SeedsInfo = 506, BonusCloud = 507,
            BonusSun = 508, Silo = 509, SiloCollect = 510, LootBoxesInfo = 511, Stat = 512, Harvest = 513,
            NextSeason = 514, NextSeasonBonus = 515, Sun = 516, IdleResult = 517, Plant = 518,
            SiloReceived = 519, PurchaseConfirm = 520, Chain = 521,
            // Hero
            SkinOffer = 601, Seasons = 604, NewSeason = 605, SpecialOfferSeason = 606, ComboInfo = 607,
            NewThing = 608, NewTop = 609, BattleContinue = 610, DailyBonus = 611, NewIsland = 612,
            ChestOpen = 613, AdsError = 614, Tower = 615, Cutscene = 616, FastMenu = 617, SkinUnlocked = 701,
            // Characters and mini-games of Skelvane
            StartBattle = 801, SkillInfo = 802, SkillUpgrade = 803, WarningResource = 804, UnitInfo = 805,
            UnitUpgrade = 806, UnitLevelUp = 807, MiniGameCage = 820, MiniGameInspiration = 821,
            MiniGameNumbers = 822, MiniGameCageDamage = 823, MiniGamePursuit = 824, MiniGameBoat = 825,
            MGCageUpgrade = 826, EscapeChance = 827, MGCageEscapeTool = 828, MGTeleport = 829, MGCloud = 830,
            MGLockpicks = 831,
            // Social networks
            SocialInstagram = 901, SocialPlayGoogle = 902)

}  // namespace Morvik
