#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Type of a record and of the collection it stands in. JSON holds the number.
ENGINE_ENUM(ReferenceType, int32_t,
            // Shared by all projects
            None = 0, Resources = 1, Department = 2, Workplace = 3, Room = 4, Prices = 5, Requirement = 6,
            Strings = 7, Scenes = 8, Settings = 9, Tops = 10, Members = 11, TutorialSteps = 13,
            Tutorials = 14, Features = 15, Bools = 16, Floats = 17, Longs = 18, Rewards = 19,
            RewardsCounter = 20, RewardsPlace = 21, Selectable = 22, Effects = 23, Colors = 24,
            GameEvents = 25, Tests = 26, Grades = 27, Priorities = 28, Stats = 29, Abilities = 30,
            AbilitiesBindings = 31, SocialNetworks = 32, RewardsCards = 33, Messages = 34,
            RewardMessages = 35, Entities = 36, Items = 37,
            // Units and economy
            Units = 101, Slots = 102, Ranks = 103, LevelSettings = 104, PermatentBonuses = 105,
            TimeBonuses = 106, RandomBonuses = 107, Actions = 108, TimeWarps = 109, LootBoxes = 110,
            Spawns = 111, Quests = 112, QuestsGrades = 113, BonusGrades = 114,
            // Weapons
            Weapons = 201,
            // Cubes
            Cubes = 301,
            // Farm
            Plants = 501, Farm = 502, Silos = 503,
            // Hero
            Seasons = 601, Towers = 602, Players = 603, Chests = 604, Enemies = 605, Stages = 606,
            Allies = 607,
            // Cards
            Cards = 701, CardSlots = 702,
            // Rescue
            FarmRescue = 801,
            // Idle text game
            Quenmar = 901,
            // Workshop and hints
            Workshop = 1001, Hints = 1002, Workshops = 1101)

}  // namespace Morvik
