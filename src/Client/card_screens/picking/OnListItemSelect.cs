namespace Client;

/// <summary>Hears what the player has chosen from a list.</summary>
public delegate void OnListItemSelect(List<int> kList);

/// <summary>Hears what was marked when the player gave up choosing.</summary>
public delegate void OnListItemSelectCancel(List<int> kList);
