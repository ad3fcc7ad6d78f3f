using Shared;

namespace Client;

/// <summary>A row of the card browser.</summary>
/// <param name="guidOrcsvid">The guid of a general, the table id of a material.</param>
/// <param name="isCheck">A tap chooses the card instead of opening it.</param>
/// <param name="index">Its place in the list, which tells equal materials apart.</param>
public readonly record struct CardBrowseData(int guidOrcsvid, bool isCheck, int index, ECardType cardType);
