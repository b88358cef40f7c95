#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Messages of the bus.
ENGINE_ENUM(
    Message, int32_t,
    // General
    None = -1, Button = 0, Axis = 1, WeaponUsed = 2, Hit = 3, Destroy = 4, Movement = 5, Aiming = 6,
    Choose = 7, Use = 8, Targetting = 9, Respawn = 10, Debug = 11, Cheat = 12, ShellRequest = 13,
    UpdateAmmo = 14, WeaponPrepared = 15, Timer = 16, GamePhase = 17, ParameterChanged = 18, HeroChase = 19,
    WeaponChase = 20, Spawn = 21, Result = 22, Exit = 23, StatisticUpdate = 24, UsedReactor = 25,
    SetCurrentInteract = 26, Connected = 27, Disconnected = 28, Say = 29, SignIn = 30, ToBattle = 31,
    Annoncement = 32, LevelLoaded = 33, LevelLoading = 34, ToHangar = 35, Highlighted = 36, TranslateAll = 37,
    Warning = 38, ItemShopBuy = 39, ItemShopSelect = 40, EntitiesInited = 41, ItemChange = 42,
    EntityUpdated = 43, ItemShopClick = 44, TabShopSelect = 45, ToShop = 46, FromShop = 47,
    AddToStackNew = 48, LoadLevelRequest = 49, SetPage = 50, ShopInited = 51, ToGameMode = 52,
    ToSettings = 53, UpdateProfileInfo = 54, SettingsGroupClick = 55, OptionSet = 56, OptionGet = 57,
    OptionSave = 59, SettingsInit = 60, InitOptions = 61, OptionCancel = 62, OptionApply = 63,
    SettingsSave = 64, BattleMenuToExit = 65, Shot = 66, Zoom = 67, OptionChanged = 68, OptionRefresh = 69,
    StartLogIn = 70, GetTip = 71, SendTip = 72, ShowTab = 73, SetWeapon = 74, ExitMenu = 75,
    ExitMenuReturn = 76, BattleMenuToBase = 77, ScrollClick = 78, BuyDetailedEntity = 79, SwitchWeapon = 80,
    Explosion = 81, OptionOk = 82, ApplyExitWindow = 83, ApplyWindowApply = 84, ApplyWindowCancel = 85,
    LockCursor = 86, EndPause = 87, ApplyExitWindowData = 88, MainMenuToExit = 89, SetStackElements = 90,
    CancelPage = 91, Disconnect = 92, GetAudioSource = 93, SetAudioSource = 94, SetTeamScore = 95,
    RespawnRequest = 96, BattleTime = 97, RespawnMessage = 98, SetTeam = 99, GrenadesUse = 100,
    TurretUse = 101, ToEquipment = 102, ShowDropedItem = 103, ViewInteractiveUse = 104, WeaponDropped = 105,
    StackChecked = 106, StackChange = 107, StackWeaponTaken = 108, ProfileWeaponChase = 109, InitSlots = 110,
    DeselectSlot = 111, RefreshDebug = 112, ItemShopOperation = 113, ItemShopOperationAply = 114,
    ItemShopOperationCancel = 115, AnimationRequest = 116, SelectItem = 117, EntitySell = 118,
    ItemDoubleClick = 119, RefreshShopItemStats = 120, BattleAchieveRequest = 121, Recoil = 122,
    HighlighlerCreated = 123, EffectRequest = 124, ShowWindowRequest = 125, RankUp = 126, FragUp = 127,
    SoundRequest = 128, AxisVector = 129, Crouch = 130, Jump = 131, Reload = 132, SpeedChanged = 133,
    WindowOpened = 134, WindowClosed = 135, ModelInstantiated = 136, BattleMessage = 138,
    BattleMessageRequest = 139, ItemShopChase = 140, DestroyObjectRequest = 141, DestroyObjectReceive = 142,
    HighlightItem = 143, RequestPage = 144, NextItem = 145, ItemsInited = 146, NextSkin = 147, SkinSet = 148,
    AnimationResponse = 149, PickedUp = 150, FracturedRequest = 151, FracturedReceive = 152,
    BattleInformation = 153, NetMessageReceive = 154, DestroyPlayerRequest = 155, ImpactApplied = 156,
    UnitInstantiated = 157, ItemDropped = 158, NextUnit = 159, FoundObject = 160, ToMatchMaker = 161,
    JoinRoom = 162, ProfileLoaded = 163, DestroyStatic = 164, DragEvent = 165, PrivatePolicyAgreed = 166,
    Rate = 167, SetSound = 168, SetMusic = 169, LoginChange = 170, MergeUnit = 171, PutUnitToWay = 172,
    ReturnUnit = 173, OpenBox = 174, Exchange = 175, OthersClick = 176, ZoomPercent = 177, Earnings = 178,
    ServerClick = 179, LocalClick = 180, LandingBox = 181, ShowWarning = 182, AutoShotTimer = 183,
    LoadingProgress = 184, ItemClick = 185, Kills = 186, HidePanels = 187, InformerShow = 188,
    OwnKilled = 189, SwitchCamera = 190, SetVibration = 191, CreateRoom = 193, SlotClick = 194,
    SetBlood = 194, RequestAchievment = 195, RequestLogin = 196, RequestLeaderboard = 197, RentSkin = 198,
    AddMoney = 199, TowerBuild = 200, AchieveIncrement = 201, PassengerState = 202, DailyNotification = 203,
    DailyClaim = 204, SetStartPage = 205, DailyNewMonth = 206, TutorialStepComplete = 207, NewPopup = 208,
    TutorialCompleted = 209, AnimateResources = 210, RegisterResourceElements = 211,
    GameNotificationAdded = 212, NoMoreSlots = 213, UnitTrashed = 214, LevelUpReward = 215,
    AddResources = 216, RequestADS = 217, AlertCreated = 218, HideHint = 219, QuestStarted = 220,
    EndGame = 221, AlertCreatedForBot = 222, ProfileLocalLoaded = 223, RequestItemContext = 224,
    CameraAnimation = 225, ResetADSTimer = 226, LoadingScreenFinalized = 227, EndGameAnimation = 228,
    SelectUnit = 229, Back = 231, ButtonClicked = 232, EventReached = 233, KeysSpent = 234,
    CameraPointAnimation = 235, GDPRInited = 236,
    // Merge and idle games
    DragUnitStart = 300, DragUnitEnd = 301, ShowSimplePanel = 302, RandomBonusSpawn = 303,
    SpeedUpButton = 304, RandomBonusRelocate = 305, TournamentEnter = 306, RandomBonusBought = 307,
    QuestsRefreshed = 308, QuestSkip = 309, PanelMessages = 310, FriendsAction = 311, PlayerCreated = 313,
    PlayerReady = 314, Alert = 315, Promocode = 316,
    // Accounts, panels, map
    AuthUnbind = 400, AuthBind = 401, AuthLogin = 402, ShowPanel = 403, MapLevel = 404, CreateMapPoint = 405,
    DragItemDroped = 406, GetItem = 407, LoseItem = 408, PanelHidden = 409, ClosePanel = 410,
    // Farm
    GardenModeChanged = 500, IncomeCollected = 501, NextSeason = 502, ShopNotification = 503,
    BonusCloud = 504, ExpCollected = 505, SiloCollect = 506, ToHarvest = 507, HarvestAnimation = 508,
    SlotHarvested = 509, GardenPCMModeChanged = 510, SiloReceived = 511, SiloOffer = 512, PartFound = 513,
    SlotOpened = 514, BoxReceived = 515, RemakeChain = 516, ChainRewardReady = 517, ChainAdsStep = 518,
    AllSlotsHarvested = 519, QuestStateChanged = 520, QuestsNotification = 521, SeedsAnimation = 522,
    // Hero
    PauseGame = 601, CheckAddMoney = 602, Reward = 603, BossDie = 604, ShowEmotion = 605, BlockMovement = 606,
    LastPage = 607, CheckPoint = 608, UpdateWeapon = 609, ChangeOrientation = 610, PlayerDie = 611,
    SpawnCoin = 612,
    // Rescue and text games
    Subscribe = 701, GameProgress = 702, lootboxInit = 703, TextBoxLink = 901,
    // Skelvane match
    ShowDescription = 1001, NoResource = 1002, BuffActivate = 1003, PlayerInstantiated = 1004,
    MiniGameCage = 1005, MiniGameInspiration = 1006, BuffEnded = 1007, AbilityBegin = 1008, AbilityEnd = 1009,
    Imprisoned = 1010, PlayerPreEscaped = 1011, CreateHint = 1012, SendHint = 1013, HintBegin = 1014,
    HintEnd = 1015, HintContextBegin = 1016, HintContextEnd = 1017, AbilityEffect = 1018,
    MiniGameEscapeCageSuccess = 1019, MiniGamePursuit = 1020, ColorSchemeChange = 1021,
    MiniGameEscapeCageFailure = 1022, FocusDarken = 1023, ManagedActionSimulation = 1024,
    ManagedActionResult = 1025, ForceStopInteract = 1026, ManagedActionProgressNet = 1027,
    ElevatorSyncNet = 1028, MiniGameTeleport = 1029, MiniGameCloud = 1030, PlayerEscaped = 1031,
    FullScreenEffect = 1032, FullScreenEffectOff = 1033, ResetDistanceError = 1034, HideDescriptor = 1035,
    InteractiveCompleted = 1036, InteractiveActivated = 1037, MainQuestActivated = 1038, UnitUpgraded = 1039,
    ExtraRewardGot = 1040, QuestCompletedObject = 1041, QuestCompletedFinal = 1042, DrugEffect = 1043,
    SpiderEffect = 1044, MiniGameInteraction = 1045, AddStatistics = 1046, MiniGameAlert = 1047,
    MiniGameLockpicks = 1048, QuestCompletedLast = 1049,
    // Others
    DamageView = 1101, UpgradeHouse = 1201, UpgradeUnits = 1202, CreateContext = 1203, ClearContexts = 1204,
    Start = 1205, StaticInicialized = 1301, AimingStart = 1302, AimingFinish = 1303, HasExtraReward = 1304,
    Fly = 1305, CounterComplete = 1306, ShowMessage = 1307, WaterObj = 1308)

}  // namespace Morvik
