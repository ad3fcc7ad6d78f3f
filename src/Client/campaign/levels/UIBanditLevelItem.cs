namespace Client;

/// <summary>A list row for a bandit level. It draws nothing itself: its row script does.</summary>
public class UIBanditLevelItem : UIDragBaseItem;
