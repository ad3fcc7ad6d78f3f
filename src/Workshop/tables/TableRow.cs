using Shared;

namespace Workshop;

/// <summary>One row of a table file.</summary>
/// <param name="Line">Its line in the file, from 1.</param>
/// <param name="Cells">All its cells, those of the other languages too.</param>
/// <param name="Item">What the game makes of it; null when it can't be read.</param>
public sealed record TableRow(int Line, string[] Cells, ITableRow? Item);
