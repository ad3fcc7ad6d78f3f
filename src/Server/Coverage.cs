using System.Globalization;

namespace Server;

/// <summary>Which of the game's requests are answered: the work list for the next feature.</summary>
internal static class Coverage
{
    private sealed record Request(int Id, string Name, string Operation, string Feature);

    public static void Print(TextWriter output)
    {
        var routes = new Routes();
        Features.Register(routes);
        var requests = Read().ToList();
        var answered = requests.Select(request => request.Id).Where(id => routes.Find(id) is not null).ToHashSet();
        foreach (var feature in requests.GroupBy(request => request.Feature))
        {
            output.WriteLine($"{feature.Count(request => answered.Contains(request.Id))} of {feature.Count()}  {feature.Key}");
            foreach (var request in feature.Where(request => !answered.Contains(request.Id)))
            {
                output.WriteLine($"    {request.Id,5} {request.Name} {request.Operation}");
            }
        }

        output.WriteLine($"{requests.Count(request => answered.Contains(request.Id))} of {requests.Count} requests are answered.");
    }

    private static IEnumerable<Request> Read()
    {
        using var reader = new StreamReader(typeof(Coverage).Assembly.GetManifestResourceStream("requests.tsv")!);
        reader.ReadLine();
        while (reader.ReadLine()?.Split('\t') is { } fields)
        {
            yield return new Request(int.Parse(fields[0], CultureInfo.InvariantCulture), fields[1], fields[2], fields[5]);
        }
    }
}
