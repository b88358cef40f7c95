#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Keys under which services register.
ENGINE_ENUM(StaticType, int32_t,
            // Core and game
            UI = 0, Master = 1, TeamManager = 2, Statistics = 3, Awards = 4, Effects = 5, ScenesManager = 6,
            RankSystem = 7, Connector = 8, PlayerData = 9, Localization = 10, ItemController = 11, Empty = 12,
            Entities = 13, Hideouts = 14, Profile = 15, Options = 16, GameManager = 17, Tips = 18,
            ItemsFactory = 20, Input = 21, CameraSwitcher = 22, StaticPattern = 23, GameStateHandler = 24,
            Sounds = 25, ExplosionSystem = 26, CollidersContainer = 27, Console = 28, GameModeContainer = 29,
            StackController = 30, SetsContainer = 31, MainCamera = 32, ItemShopController = 33,
            GameOrderLogic = 34, BattleRankSystem = 35, BundlesLoader = 36, UnitsContainer = 37,
            CursorController = 38, Exploder = 39, AssetBundlesLoader = 40, DevelopmentInfo = 41,
            TaskDispatcher = 42, CrashableContainer = 44, NetEventsDispatcher = 45, WeaponStorage = 46,
            FracturedContainer = 47, JsonParcer = 48, InteractiveContainer = 50, PickUpStorage = 51,
            Ways = 52, Navigation = 53, UnitsLoader = 54, WeaponsLoader = 55, QuestDispatcher = 56,
            GameRules = 57, AIDispatcher = 58, ProfileCommon = 59, ReferencesContainer = 60, Files = 61,
            DragAndDropController = 62, InGameShop = 63, CaseGenerator = 65, EventsQueue = 66,
            Coroutines = 67, ResourcesLoader = 68, Server = 69, Music = 70, SummaryInfo = 71,
            ImpactFactory = 72, Tutorial = 73, ActionsFactory = 74, HitPointsContainer = 75,
            RespawnController = 76, ActionDispatcher = 77, UpdateSystem = 78, SpecialDispatcher = 79,
            AutoAimerContainer = 80, ScreenshotMaker = 81, VibrationSystem = 82, RemoteSettings = 84,
            DailyBonus = 85, Pool = 86, Pedia = 87, Buildings = 88, GameInformer = 89,
            SpawnObjectsContainer = 90, CagesDispatcher = 91, FriendsManager = 92, EventsDispatcher = 93,
            ColorSchemeSystem = 94, ObjectsContainer = 95, ItemsDispatcher = 96, HintDispatcher = 97,
            // Advertisements
            AdsManager = 201, AdsEngine = 202, AdsFacebook = 203, AdsAdmob = 204, AdsIronSource = 205,
            AdsAppLovin = 206,
            // Notifications
            NotificationsContainer = 301, NotificationsEngine = 302,
            // Tweens
            TweenContainer = 401, TweenAnimation = 402, TweenEngine = 403,
            // Animation
            AnimationController = 501,
            // Analytics
            Analytics = 601, AnalyticsAppsFlyer = 602, AnalyticsAppMetrica = 603, AnalyticsFacebook = 604,
            AnalyticsEngine = 605, AnalyticsAmplitude = 606,
            // Sign-in
            AuthSystem = 701, AuthSystemAndroid = 702, AuthSystemiOS = 703, AuthSystemFacebook = 704,
            AuthSystemGuest = 705,
            // Dispatchers of a match
            DispatcherHPSystem = 801, DispatcherInteractive = 802, DispatcherAlerts = 803,
            // World and achievements
            RestorableContainer = 901, AchievementsSystem = 902)

}  // namespace Morvik
