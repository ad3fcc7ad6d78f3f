namespace Server;

/// <summary>What is done in a round of the finals, numbered as the game has it.</summary>
internal enum FinalsStage
{
    Bets = 1,
    Challenges = 2,
    Over = 3,
    Rest = 4,
}
