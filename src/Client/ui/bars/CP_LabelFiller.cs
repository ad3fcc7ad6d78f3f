using Engine;

namespace Client;

/// <summary>Fills a row of labels with a list of texts.</summary>
public class CP_LabelFiller : Component
{
    public void Fill(List<string> texts) => Unfinished.Request();

    public void SetColor(Color color) => Unfinished.Request();
}
