namespace Client;

/// <summary>Takes cards out of a list and keeps the order of the rest.</summary>
public interface ICardFilter
{
    void RunFilter(List<int> list);
}
