namespace Client;

/// <summary>A player who can be invited. As with the other rows of the team's windows, the window's script draws it.</summary>
public class UIGeneralTeamInviteItem : UIDragBaseItem;

/// <summary>A camp for which teams gather.</summary>
public class UIGeneralTeamLevelItem : UIDragBaseItem;

/// <summary>A team that can be joined.</summary>
public class UIGeneralTeamOneTeamItem : UIDragBaseItem;

/// <summary>One of the lists from which players are invited.</summary>
public class UIGeneralTeamTapItem : UIDragBaseItem;
