namespace Skirmora.Bench;

/// <summary>Plays one round after another as a player who uses up both cards in each, and shows whether the rounds earn enough to replace them.</summary>
static class Economy
{
    static SkillCardController Cards => SkillCardController.Instance!;

    public static void Play(int count)
    {
        Log.Level = LogLevel.Error;
        Rounds.Start(seed: 1);
        var (start, spent, bought, empty) = (CurrencyGold.Gold, 0, 0, 0);
        var last = start;
        CurrencyGold.OnPlayerGoldChanged.Add(CountSpending);
        for (var round = 1; round <= count; round++)
        {
            if (round > 1)
                Rounds.Begin();
            while (GameController.Instance!.CurrentMatch == GameController.MatchState.Running)
                Offline.Pass(1);
            UseUpBothCards();
            while (MainUIController.Instance!.CurrentGameScreen != GameScreen.TreasureChamber)
                Offline.Pass(1);
            bought += Refill();
            empty += Cards.HasEquipedSkills() ? 0 : 1;
            Offline.Pass(3);
        }
        var earned = CurrencyGold.Gold - start + spent;
        Console.WriteLine($"{count} rounds: {earned / count} gold a round, {(float)bought / count:0.0} cards bought for {spent / count}, that is {100f * spent / earned:0} %."
            + $" Rounds without two cards: {empty}. Level {Level.PlayerLevel}.");

        void CountSpending(int gold, bool increase)
        {
            spent += Math.Max(0, last - gold);
            last = gold;
        }
    }

    static void UseUpBothCards()
    {
        foreach (var card in Cards.GetCurrentSelectedSkillCards().Where(card => card.Id != 0).ToList())
        {
            Cards.RemoveSkillFromSelection(card);
            Cards.RemoveSkillCardFormInventory(card.Id);
        }
    }

    /// <summary>Opens all chests, and buys cards until both slots are full. Returns how many it bought.</summary>
    static int Refill()
    {
        TreasureRoomController.UserHasSeenDoubleCardRequest = true;
        Equip();
        var bought = 0;
        for (var slot = 0; slot < TreasureRoomController.NumberOfSkillcardSlots; slot++)
        {
            var isChest = TreasureRoomController.SkillCardSlotStates[slot].State == TreasureChestState.ReadyToOpen;
            if (!isChest && Cards.HasEquipedSkills())
                break;
            UITreasureSlotSkillCard.OnTreasureSlotSkillCardSelected.Raise(slot);
            bought += isChest ? 0 : 1;
            Equip();
        }
        return bought;
    }

    static void Equip()
    {
        foreach (var card in Cards.GetAllSkillDatas().Values)
            Cards.AddSkillToSelection(card);
    }
}
